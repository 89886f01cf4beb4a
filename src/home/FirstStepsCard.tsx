import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { formatCount, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { canonicalGovernorate } from '@/ui/governorates';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, radii, spacing } from '@/ui/tokens';

function isDescribed(user: User | null): boolean {
  if (!user) return false;
  return !!user.bio && canonicalGovernorate(user.city) !== null && user.skills.length > 0;
}

/** Leads a seller without a service to a first order. */
export function FirstStepsCard() {
  const styles = useThemedStyles(makeStyles);
  const described = useAuthStore((state) => isDescribed(state.user));
  return (
    <View style={styles.card} testID="home-first-steps">
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('ثلاث خطوات لأول طلب', 'Three steps to your first order')}
      </Text>
      <Step
        number={1}
        done={described}
        title={t('أكمل ملفك', 'Complete your profile')}
        body={t(
          'نبذة قصيرة ومهاراتك ومحافظتك. يراها المشتري قبل أن يطلب.',
          'A short bio, your skills and your governorate. Buyers read it before they order.',
        )}
      >
        {!described && (
          <Button
            label={t('إكمال الملف', 'Complete profile')}
            variant="outline"
            size="sm"
            fullWidth={false}
            onPress={() => openOn('profile', { kind: 'edit_profile' })}
          />
        )}
      </Step>
      <Step
        number={2}
        title={t('انشر خدمة', 'Publish a service')}
        body={t(
          'اكتب ما تقدمه وسعره. يراجعها فريقنا عادةً خلال يوم، ثم تظهر للمشترين.',
          'Write what you offer and its price. Our team reviews it, usually within a day, then buyers see it.',
        )}
      >
        <Button
          label={t('إضافة خدمة', 'Add a service')}
          size="sm"
          fullWidth={false}
          onPress={() => openOn('profile', { kind: 'create_service' })}
        />
      </Step>
      <Step
        number={3}
        title={t('شارك رابط خدمتك', 'Share your service link')}
        body={t(
          'بعد النشر، أرسل رابطها لأصدقائك ومعارفك على واتساب. أول طلب غالباً يأتي منهم.',
          "Once it's live, send its link to friends and people you know on WhatsApp. Your first order often comes from them.",
        )}
      />
      <Text style={styles.note}>
        {t(
          'المشاريع لمن يريد توظيف أحد. البائع ينشر خدمة.',
          'Projects are for people who want to hire. Sellers publish a service.',
        )}
      </Text>
    </View>
  );
}

type StepProps = {
  number: number;
  title: string;
  body: string;
  done?: boolean;
  /** What the step asks for. */
  children?: ReactNode;
};

function Step({ number, title, body, done = false, children }: StepProps) {
  const styles = useThemedStyles(makeStyles);
  const count = formatCount(number);
  const spokenTitle = done ? `${title}${t(' (تمّت)', ' (done)')}` : title;
  return (
    <View style={styles.step}>
      <View
        style={styles.stepRow}
        accessible
        role="group"
        accessibilityLabel={`${count}. ${spokenTitle}. ${body}`}
      >
        <View style={[styles.badge, done && styles.badgeDone]}>
          {done ? (
            <Icon name="check" size={16} tone="success" strokeWidth={2.5} />
          ) : (
            <Text style={styles.badgeText} maxFontSizeMultiplier={1.2}>
              {count}
            </Text>
          )}
        </View>
        <View style={styles.stepTexts}>
          <Text style={styles.stepTitle}>{title}</Text>
          <Text style={styles.stepBody}>{body}</Text>
        </View>
      </View>
      {children && <View style={styles.action}>{children}</View>}
    </View>
  );
}

const BADGE = 28;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    gap: spacing[4],
    marginHorizontal: PAGE_SIDE,
    marginBottom: spacing[4],
    padding: spacing[4],
  },
  title: text.heading(c),
  step: { gap: spacing[2] },
  stepRow: { flexDirection: 'row', gap: spacing[3] },
  badge: {
    width: BADGE,
    height: BADGE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.brand[50],
  },
  badgeDone: { backgroundColor: c.success[100] },
  badgeText: { ...text.label(c), color: c.brand[700] },
  stepTexts: { flex: 1 },
  stepTitle: text.item(c),
  stepBody: text.note(c),
  // Below the step's texts.
  action: { alignItems: 'flex-start', paddingStart: BADGE + spacing[3] },
  note: text.caption(c),
});
