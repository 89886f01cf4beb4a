import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { GuestSupportForm } from './GuestSupportForm';
import { useGuestSupport } from './useGuestSupport';

interface GuestSupportScreenProps {
  onBack: () => void;
  initialEmail?: string;
}

/** Support for those who can't sign in or register; the answer comes by e-mail. */
export function GuestSupportScreen({ onBack, initialEmail = '' }: GuestSupportScreenProps) {
  const support = useGuestSupport(initialEmail);
  switch (support.view) {
    case 'solved':
      return <Solved onBack={onBack} onResume={support.resume} />;
    case 'sent':
      return <Sent onBack={onBack} />;
    case 'form':
      return <GuestSupportForm support={support} onBack={onBack} />;
  }
}

function Sent({ onBack }: { onBack: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <FormPage>
      <AuthHeader />
      <View style={styles.check} aria-hidden>
        <Icon name="check" size={36} tone="success" />
      </View>
      <Text style={styles.title} role="heading" aria-level={1} aria-live="polite">
        {t('وصلتنا رسالتك', 'We have your message')}
      </Text>
      <Text style={styles.line}>
        {t(
          'سيصلك ردّنا على البريد الذي كتبته خلال ٨ ساعات عمل. لا حاجة لإرسال الرسالة مرة أخرى.',
          "We'll reply to the address you gave within 8 business hours. No need to send it again.",
        )}
      </Text>
      <Text style={styles.line}>
        {t(
          'إن كانت مشكلتك تتعلق بالدخول إلى حساب قائم، راسلنا من البريد المسجَّل في الحساب نفسه. هذا ما يسمح لنا بالتأكد من ملكيتك له.',
          'If this is about getting into an existing account, write from the address registered on it. That is how we confirm it is yours.',
        )}
      </Text>
      <BackToSignIn onPress={onBack} />
    </FormPage>
  );
}

function Solved({ onBack, onResume }: { onBack: () => void; onResume: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <FormPage>
      <AuthHeader />
      <Text style={styles.title} role="heading" aria-level={1} aria-live="polite">
        {t('يسعدنا أن الجواب كان هنا', 'Glad that answered it')}
      </Text>
      <BackToSignIn onPress={onBack} />
      <PressLink role="link" onPress={onResume} style={[LINK_HIT, styles.resume]}>
        <Text style={styles.resumeLabel}>{t('ما زلت أحتاج المساعدة', 'I still need help')}</Text>
      </PressLink>
    </FormPage>
  );
}

function BackToSignIn({ onPress }: { onPress: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.back}>
      <Button label={t('العودة إلى تسجيل الدخول', 'Back to sign in')} onPress={onPress} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  check: {
    alignSelf: 'center',
    width: 80,
    height: 80,
    marginBottom: spacing[5],
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.success[50],
  },
  title: { ...text.display(c), textAlign: 'center' },
  line: {
    ...text.body(c),
    marginTop: spacing[3],
    textAlign: 'center',
  },
  back: { marginTop: spacing[6] },
  resume: { alignSelf: 'center', marginTop: spacing[2], paddingHorizontal: spacing[3] },
  resumeLabel: { ...text.label(c), color: c.brand[600] },
});
