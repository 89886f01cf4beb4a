import { View } from 'react-native';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { AuthFormBody } from './AuthFormBody';
import { AuthHeader } from './AuthHeader';
import { AuthTitle } from './AuthTitle';
import { EXAMPLE_EMAIL } from './LoginFields';
import { useForgotPassword } from './useForgotPassword';

export function ForgotPasswordScreen({ onBackToLogin }: { onBackToLogin: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const form = useForgotPassword();
  if (form.sent) return <ResetLinkSent onBackToLogin={onBackToLogin} />;

  return (
    <AuthFormBody>
      <AuthHeader />
      <AuthTitle
        title={t('نسيت كلمة المرور؟', 'Forgot password?')}
        subtitle={t(
          'أدخل بريدك الإلكتروني وسنرسل لك رابطاً لإعادة التعيين.',
          "Enter your email and we'll send you a reset link.",
        )}
      />
      <Input
        label={t('البريد الإلكتروني', 'Email')}
        placeholder={EXAMPLE_EMAIL}
        value={form.email}
        onChangeText={form.changeEmail}
        errorText={form.error}
        editable={!form.loading}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        textContentType="emailAddress"
        forceLtr
        returnKeyType="done"
        testID="forgot-email"
      />
      <View style={styles.actions}>
        <Button
          label={t('إرسال رابط الاستعادة', 'Send reset link')}
          disabled={!form.canSend}
          loading={form.loading}
          onPress={form.send}
          testID="forgot-send"
        />
        <Button
          variant="ghost"
          label={t(
            'تذكرت كلمة المرور؟ العودة إلى تسجيل الدخول',
            'Remember your password? Back to sign in',
          )}
          disabled={form.loading}
          onPress={onBackToLogin}
          testID="forgot-back"
        />
      </View>
    </AuthFormBody>
  );
}

function ResetLinkSent({ onBackToLogin }: { onBackToLogin: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const { top, bottom } = useInsets();
  return (
    <View style={[styles.sent, { paddingTop: top + spacing[10], paddingBottom: bottom }]}>
      <AuthHeader />
      <View style={styles.check} aria-hidden>
        <Icon name="check" size={36} tone="success" />
      </View>
      <AuthTitle
        centred
        title={t('تحقق من بريدك الإلكتروني', 'Check your email')}
        subtitle={t(
          'إذا كان هذا البريد الإلكتروني مسجلاً لدينا، ستصلك رسالة لإعادة تعيين كلمة المرور خلال دقائق. افتح الرابط من متصفح هاتفك لإكمال العملية.',
          "If this email is registered with us, you'll receive a password reset link within a few minutes. Open the link in your phone's browser to complete the reset.",
        )}
      />
      <View style={styles.actions}>
        <Button
          label={t('العودة إلى تسجيل الدخول', 'Back to sign in')}
          onPress={onBackToLogin}
          testID="forgot-done"
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  actions: { marginTop: spacing[6], gap: spacing[2], alignItems: 'center' },
  sent: { flex: 1, paddingHorizontal: spacing[5], backgroundColor: c.neutral[0] },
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
});
