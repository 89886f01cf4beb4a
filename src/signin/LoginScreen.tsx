import { View } from 'react-native';
import { t } from '@/core/words';
import { BackChevron } from '@/ui/BackChevron';
import { Button } from '@/ui/Button';
import { LocaleSwitcher } from '@/ui/language/LocaleSwitcher';
import { PressLink } from '@/ui/Press';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { PageTitle } from '@/ui/pages/PageTitle';
import { ICON_HIT } from '@/ui/pressStyles';
import { TextLink } from '@/ui/TextLink';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { LabelledDivider } from './LabelledDivider';
import { LoginFields } from './LoginFields';
import { ReconnectBanner } from './ReconnectBanner';
import { SocialSignInButtons } from './SocialSignInButtons';
import { SupportLink } from './SupportLink';
import { TrustStrip } from './TrustStrip';
import { useLogin } from './useLogin';

const WORDMARK_WIDTH = 190;
// The line below the Google button says that continuing means accepting them.
const TERMS = { termsAccepted: true };

interface LoginScreenProps {
  /** Back to the tabs, as a guest. */
  onBack?: () => void;
  onSignUp?: () => void;
  onForgotPassword?: () => void;
  onContactSupport?: () => void;
}

export function LoginScreen({
  onBack,
  onSignUp,
  onForgotPassword,
  onContactSupport,
}: LoginScreenProps) {
  const styles = useThemedStyles(makeStyles);
  const login = useLogin(onSignUp);

  return (
    <FormPage topBar={<LoginTopBar onBack={onBack} />}>
      <ReconnectBanner />

      <AuthHeader wordmarkWidth={WORDMARK_WIDTH} />
      <PageTitle
        title={t('مرحباً بعودتك', 'Welcome back')}
        subtitle={t('سجّل دخولك للمتابعة', 'Sign in to continue')}
      />
      <LoginFields login={login} />
      <View style={styles.forgot}>
        <TextLink disabled={login.submitting} onPress={onForgotPassword}>
          {t('نسيت كلمة المرور؟', 'Forgot password?')}
        </TextLink>
      </View>
      <Button
        label={t('دخول', 'Sign in')}
        disabled={!login.canSubmit}
        loading={login.submitting}
        onPress={login.submit}
        testID="login-submit"
      />

      <SocialSignInButtons
        busy={login.submitting}
        terms={TERMS}
        showConsentLine
        onSubmittingChange={login.setSocialSubmitting}
        testIDPrefix="login"
      />
      <LabelledDivider label={t('جديد على نوفيل؟', 'New to Nuvel?')} />
      <Button
        variant="secondary"
        label={t('إنشاء حساب جديد', 'Create an account')}
        disabled={login.submitting || login.socialSubmitting}
        onPress={onSignUp}
        testID="login-create-account"
      />
      <SupportLink
        label={t('لا تستطيع الدخول؟', 'Locked out?')}
        onPress={onContactSupport}
        testID="login-support-link"
      />
      <TrustStrip />
    </FormPage>
  );
}

function LoginTopBar({ onBack }: { onBack?: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const leaveLabel = t('متابعة التصفح بدون حساب', 'Continue browsing without an account');
  return (
    <View style={styles.topBar}>
      {onBack ? (
        <PressLink accessibilityLabel={leaveLabel} onPress={onBack} style={styles.back}>
          <BackChevron tone="neutral" />
        </PressLink>
      ) : (
        <View style={styles.back} />
      )}
      <LocaleSwitcher compact />
    </View>
  );
}

const makeStyles = () => ({
  topBar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    // The glyph, not its touch area, stands on the form's edge.
    marginStart: -spacing[3],
    marginBottom: spacing[4],
  },
  back: { ...ICON_HIT, width: 44, height: 44 },
  forgot: { alignItems: 'flex-start', marginBottom: spacing[2] },
});
