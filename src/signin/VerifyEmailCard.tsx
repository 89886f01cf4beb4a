import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { announced, announcedAtOnce } from '@/device/announced';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { formatResendWait } from './resendLimits';
import { useEmailVerification } from './useEmailVerification';

/** Room for a pasted code with its blanks. */
const CODE_FIELD_LENGTH = 12;
/** From here on, another mail is less likely to help than another look at the address. */
const RESENDS_BEFORE_HINT = 2;

type VerifyEmailCardProps = { testIDPrefix?: string; style?: StyleProp<ViewStyle> };

/** Asks the signed-in person to confirm their address; draws nothing once that is done, or without one. */
export function VerifyEmailCard(props: VerifyEmailCardProps) {
  const user = useAuthStore((state) => state.user);
  if (!user?.email || user.is_email_verified) return null;
  return <UnconfirmedCard key={user.id} user={user} {...props} />;
}

function UnconfirmedCard({
  user,
  testIDPrefix = 'verify',
  style,
}: VerifyEmailCardProps & { user: User }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const card = useEmailVerification(user);
  const { email } = user;

  return (
    <View style={[styles.card, style]} testID={`${testIDPrefix}-email-card`}>
      <View style={styles.heading}>
        <Icon name="mail" size={20} tone="warning" />
        <Text style={styles.title}>
          {t('يرجى تأكيد بريدك الإلكتروني', 'Please verify your email')}
        </Text>
      </View>
      <Text style={styles.text}>
        {t(
          `أرسلنا رسالة التحقق إلى ${email}. تحقق من بريدك (ومجلد الرسائل غير المرغوب فيها)، ثم أدخل الرمز هنا أو اضغط الرابط.`,
          `We sent a verification email to ${email}. Check your inbox (and spam folder), then enter the code here or tap the link.`,
        )}
      </Text>

      <View style={styles.codeRow}>
        <View style={styles.codeField}>
          <Input
            value={card.code}
            onChangeText={card.changeCode}
            onSubmitEditing={card.confirmCode}
            placeholder="000000"
            accessibilityLabel={t('رمز التأكيد من الرسالة', 'Confirmation code from the email')}
            keyboardType="number-pad"
            autoComplete="one-time-code"
            maxLength={CODE_FIELD_LENGTH}
            forceLtr
            style={styles.code}
            testID={`${testIDPrefix}-code`}
          />
        </View>
        <Button
          size="sm"
          fullWidth={false}
          label={card.confirming ? t('جارٍ التحقق…', 'Checking…') : t('تأكيد', 'Confirm')}
          disabled={!card.canConfirm}
          loading={card.confirming}
          onPress={card.confirmCode}
        />
      </View>
      {card.error && (
        <Text style={styles.error} {...announcedAtOnce}>
          {card.error}
        </Text>
      )}
      {card.resendsToday >= RESENDS_BEFORE_HINT && (
        <Text style={styles.text} {...announced}>
          {t(
            `لم تصلك الرسالة؟ تأكّد أن ${email} مكتوب صحيحاً. إن لم يكن، غيّره بدل إعادة الإرسال.`,
            `Still nothing? Check that ${email} is spelled right. If it isn't, change it instead of resending.`,
          )}
        </Text>
      )}

      <View style={styles.actions}>
        <TextLink
          onPress={() => openScreen({ kind: 'change_email' })}
          style={styles.change}
          testID={`${testIDPrefix}-change-email`}
        >
          {t('العنوان خاطئ؟ غيّره', 'Wrong address? Change it')}
        </TextLink>
        <Button
          variant="secondary"
          size="sm"
          fullWidth={false}
          label={resendLabel(card.sending, card.wait)}
          disabled={card.wait > 0}
          loading={card.sending}
          onPress={card.resend}
        />
      </View>
    </View>
  );
}

function resendLabel(sending: boolean, wait: number): string {
  if (sending) return t('جارٍ الإرسال…', 'Sending…');
  if (wait > 0) {
    const time = formatResendWait(wait);
    return t(`أعد المحاولة بعد ${time}`, `Retry in ${time}`);
  }
  return t('إعادة إرسال الرابط', 'Resend link');
}

const makeStyles = (c: Palette) => ({
  card: {
    padding: spacing[4],
    gap: spacing[3],
    borderRadius: radii.xl,
    borderWidth: 1,
    borderColor: c.warning[200],
    backgroundColor: c.warning[50],
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  title: { ...text.heading(c), flex: 1 },
  text: text.body(c),
  codeRow: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  // The field's own margin is for forms.
  codeField: { flex: 1, marginTop: -spacing[4] },
  code: {
    textAlign: 'center',
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 18,
    letterSpacing: 4,
    paddingStart: spacing[2],
    paddingEnd: spacing[2],
  },
  error: { ...text.note(c), color: c.danger[700] },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[3],
  },
  change: { textDecorationLine: 'underline' },
});
