import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import { useServerRead } from '@/core/reads/serverRead';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { InlineLink, PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { LegalNameCorrectionSheet } from './LegalNameCorrectionSheet';
import { type LegalNameRequest, legalNameRequestApi } from './legalNameRequestApi';

type LegalNameCorrectionProps = {
  user: User | null;
  /** "link" ends a running sentence: its children. */
  variant?: 'block' | 'link';
  children?: ReactNode;
};

/** The way to another legal name, once earnings have locked it. */
export function LegalNameCorrection({ user, ...shown }: LegalNameCorrectionProps) {
  return user?.legal_name_locked ? <Correction user={user} {...shown} /> : null;
}

function Correction({
  user,
  variant = 'block',
  children,
}: LegalNameCorrectionProps & { user: User }) {
  const styles = useThemedStyles(makeStyles);
  const open = useOpenScreen();
  const [asking, setAsking] = useState(false);
  const request = useServerRead<LegalNameRequest | null>('legal-name-request', {
    async ask(held) {
      const latest = await legalNameRequestApi.mine();
      // An approved name is on the account at once.
      if (isOpen(held) && !isOpen(latest)) void useAuthStore.getState().fetchUser();
      return latest;
    },
  });
  const { value } = request;
  const isPending = isOpen(value);
  const ask = () => setAsking(true);
  const openAnswer = () => {
    const conversationId = value?.conversation_id;
    open(conversationId ? { kind: 'thread', conversationId } : { kind: 'contact_support' });
  };
  const sheet = asking && !isPending && (
    <LegalNameCorrectionSheet user={user} request={request} onClose={() => setAsking(false)} />
  );

  if (variant === 'link')
    return (
      <>
        <Text style={styles.sentence}>
          {children}
          <InlineLink onPress={isPending ? openAnswer : ask}>
            {isPending ? PENDING : REQUEST}
          </InlineLink>
        </Text>
        {sheet}
      </>
    );
  if (isPending)
    return (
      <PressLink onPress={openAnswer} style={styles.pending}>
        <Text style={styles.pendingText}>{PENDING}</Text>
      </PressLink>
    );
  const reason = declineReason(value);
  return (
    <View style={styles.block}>
      {reason ? (
        <Text style={styles.declined}>
          {t('لم نتمكن من قبول طلبك السابق: ', 'Your last request was declined: ')}
          {reason}
        </Text>
      ) : null}
      <Button label={REQUEST} variant="secondary" size="sm" fullWidth={false} onPress={ask} />
      {sheet}
    </View>
  );
}

const isOpen = (request: LegalNameRequest | null | undefined) => request?.status === 'pending';

const REQUEST = t('طلب تصحيح الاسم', 'Request a name correction');
const PENDING = t(
  'طلب تصحيح اسمك بانتظار فريقنا، وسنرد في محادثة الدعم.',
  "Your name correction request is with our team; we'll reply in your support chat.",
);

function declineReason(request: LegalNameRequest | null | undefined): string {
  if (request?.status !== 'declined') return '';
  const { decline_reason_ar, decline_reason_en, decline_note } = request;
  return [t(decline_reason_ar, decline_reason_en), decline_note].filter(Boolean).join(' ');
}

const makeStyles = (c: Palette) => ({
  sentence: text.note(c),
  block: { alignItems: 'flex-start', gap: spacing[2] },
  declined: text.body(c),
  pending: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.brand[50] },
  pendingText: { ...text.body(c), color: c.brand[700] },
});
