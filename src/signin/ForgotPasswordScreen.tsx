import { View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { OutcomePage } from '@/ui/pages/OutcomePage';
import { PageTitle } from '@/ui/pages/PageTitle';
import { TextLink } from '@/ui/TextLink';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { EmailField } from './EmailField';
import { useForgotPassword } from './useForgotPassword';

export function ForgotPasswordScreen({ onBackToLogin }: { onBackToLogin: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const form = useForgotPassword();
  if (form.sent) return <ResetLinkSent onBackToLogin={onBackToLogin} />;

  return (
    <FormPage>
      <AuthHeader />
      <PageTitle
        title={t('نسيت كلمة المرور؟', 'Forgot password?')}
        subtitle={t(
          'أدخل بريدك الإلكتروني وسنرسل لك رابطاً لإعادة التعيين.',
          "Enter your email and we'll send you a reset link.",
        )}
      />
      <EmailField
        value={form.email}
        onChangeText={form.changeEmail}
        errorText={form.error}
        editable={!form.loading}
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
        <TextLink
          role="button"
          disabled={form.loading}
          onPress={onBackToLogin}
          testID="forgot-back"
        >
          {t(
            'تذكرت كلمة المرور؟ العودة إلى تسجيل الدخول',
            'Remember your password? Back to sign in',
          )}
        </TextLink>
      </View>
    </FormPage>
  );
}

function ResetLinkSent({ onBackToLogin }: { onBackToLogin: () => void }) {
  return (
    <OutcomePage
      tone="success"
      icon="check"
      title={t('تحقق من بريدك الإلكتروني', 'Check your email')}
      message={t(
        'إذا كان هذا البريد الإلكتروني مسجلاً لدينا، ستصلك رسالة لإعادة تعيين كلمة المرور خلال دقائق. افتح الرابط من متصفح هاتفك لإكمال العملية.',
        "If this email is registered with us, you'll receive a password reset link within a few minutes. Open the link in your phone's browser to complete the reset.",
      )}
    >
      <Button
        label={t('العودة إلى تسجيل الدخول', 'Back to sign in')}
        onPress={onBackToLogin}
        testID="forgot-done"
      />
    </OutcomePage>
  );
}

const makeStyles = () => ({
  actions: { marginTop: spacing[6], gap: spacing[3] },
});
