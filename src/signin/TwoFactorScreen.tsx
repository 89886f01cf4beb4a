import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { PageTitle } from '@/ui/pages/PageTitle';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { OtpField } from './OtpField';
import { useTwoFactor } from './useTwoFactor';

export function TwoFactorScreen() {
  const styles = useThemedStyles(makeStyles);
  const step = useTwoFactor();
  const byCode = step.mode === 'code';

  return (
    <FormPage>
      <AuthHeader />
      <PageTitle
        title={t('التحقق بخطوتين', 'Two-step verification')}
        subtitle={
          byCode
            ? t(
                'أدخل الرمز المكوّن من ٦ أرقام من تطبيق المصادقة.',
                'Enter the 6-digit code from your authenticator app.',
              )
            : t(
                'أدخل أحد رموز الاسترداد التي حفظتها عند تفعيل التحقق بخطوتين.',
                'Enter one of the recovery codes you saved when you turned on two-step verification.',
              )
        }
      />
      {byCode ? (
        <OtpField
          key="code"
          label={t('رمز التحقق', 'Verification code')}
          value={step.code}
          onChangeCode={step.setCode}
          errorText={step.error}
          editable={!step.loading}
          autoFocus
          returnKeyType="go"
          submitBehavior="submit"
          onSubmitEditing={step.verify}
          testID="two-factor-code"
        />
      ) : (
        <>
          <Input
            key="recovery"
            label={t('رمز الاسترداد', 'Recovery code')}
            placeholder="XXXXX-XXXXX"
            value={step.recoveryCode}
            onChangeText={step.setRecoveryCode}
            errorText={step.error}
            editable={!step.loading}
            autoFocus
            autoCapitalize="characters"
            autoCorrect={false}
            autoComplete="off"
            forceLtr
            returnKeyType="go"
            submitBehavior="submit"
            onSubmitEditing={step.verify}
            testID="two-factor-recovery"
          />
          <Text style={styles.note}>
            {t(
              'رمز الاسترداد يُستخدم مرة واحدة، وسيوقف التحقق بخطوتين على حسابك. يمكنك تفعيله من جديد بعد الدخول.',
              'A recovery code works once and turns two-step verification off for your account. You can turn it back on after signing in.',
            )}
          </Text>
        </>
      )}
      <View style={styles.actions}>
        <Button
          label={byCode ? t('تحقّق', 'Verify') : t('استخدام الرمز', 'Use code')}
          disabled={!step.canSend}
          loading={step.loading}
          onPress={step.verify}
          testID="two-factor-verify"
        />
        <TextLink
          role="button"
          disabled={step.loading}
          onPress={step.switchMode}
          testID="two-factor-switch"
        >
          {byCode
            ? t(
                'فقدت تطبيق المصادقة؟ استخدم رمز الاسترداد',
                'Lost your authenticator? Use a recovery code',
              )
            : t(
                'لديك تطبيق المصادقة؟ العودة إلى رمز التحقق',
                'Have your authenticator? Use verification code',
              )}
        </TextLink>
        <TextLink
          role="button"
          disabled={step.loading}
          onPress={step.leave}
          testID="two-factor-leave"
        >
          {t('تسجيل الدخول بحساب آخر', 'Sign in with a different account')}
        </TextLink>
      </View>
    </FormPage>
  );
}

const makeStyles = (c: Palette) => ({
  note: { ...text.note(c), marginTop: spacing[3] },
  actions: { marginTop: spacing[6], gap: spacing[3] },
});
