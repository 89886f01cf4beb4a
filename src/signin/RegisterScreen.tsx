import { useRef } from 'react';
import { Text, type TextInput, View } from 'react-native';
import { retryButtonLabel } from '@/core/api/errors';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { announced } from '@/device/announced';
import { Button } from '@/ui/Button';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { PageTitle } from '@/ui/pages/PageTitle';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { Toggle } from '@/ui/Toggle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { LegalConsentText } from './LegalConsentText';
import { RegisterFields } from './RegisterFields';
import { SocialSignInButtons } from './SocialSignInButtons';
import { SupportLink } from './SupportLink';
import { TrustStrip } from './TrustStrip';
import { TERMS_MISSING, useRegistration } from './useRegistration';

interface RegisterScreenProps {
  onBackToLogin: () => void;
  onContactSupport: () => void;
}

export function RegisterScreen({ onBackToLogin, onContactSupport }: RegisterScreenProps) {
  const styles = useThemedStyles(makeStyles);
  const password = useRef<TextInput>(null);
  const registration = useRegistration({
    onBackToLogin,
    focusPassword: () => password.current?.focus(),
  });
  const { termsAccepted, termsMissing, submitting, socialBusy, wait } = registration;

  return (
    <FormPage scroller={registration.scrollRef}>
      <AuthHeader />
      <PageTitle
        title={t('أهلاً بك في نوفيل', 'Welcome to Nuvel')}
        subtitle={t('أنشئ حسابك للبدء', 'Create your account to get started')}
      />
      <RegisterFields registration={registration} passwordField={password} />

      <View style={styles.agreement}>
        <Toggle
          value={termsAccepted}
          onValueChange={registration.setTermsAccepted}
          disabled={submitting}
          missing={termsMissing}
          accessibilityLabel={t(
            'أوافق على الشروط وسياسة الخصوصية',
            'I agree to the Terms and Privacy Policy',
          )}
        />
        <LegalConsentText variant="agree" style={styles.agreementText} />
      </View>
      {termsMissing && (
        <Text style={styles.error} {...announced}>
          {TERMS_MISSING}
        </Text>
      )}
      {registration.hasMistakes && (
        <Text style={styles.error} {...announced}>
          {t(
            'يرجى تعبئة الحقول المظللة باللون الأحمر.',
            'Please fill in the fields highlighted in red.',
          )}
        </Text>
      )}

      <View style={styles.submit}>
        <Button
          label={wait > 0 ? retryButtonLabel(wait, isAr) : t('إنشاء الحساب', 'Create account')}
          loading={submitting}
          disabled={socialBusy || wait > 0}
          onPress={registration.submit}
          testID="register-submit"
        />
      </View>
      <SocialSignInButtons
        busy={submitting}
        terms={{ termsAccepted, onTermsMissing: askForTerms }}
        onSubmittingChange={registration.setSocialBusy}
        testIDPrefix="register"
      />
      <View style={styles.back}>
        <TextLink role="button" disabled={submitting || socialBusy} onPress={onBackToLogin}>
          {t('لديك حساب؟ تسجيل الدخول', 'Already have an account? Sign in')}
        </TextLink>
      </View>
      <SupportLink
        label={t('التسجيل لا يعمل؟', 'Registration not working?')}
        onPress={onContactSupport}
        testID="register-support-link"
      />
      <TrustStrip />
    </FormPage>
  );
}

function askForTerms(): void {
  alert({
    title: t('وافق على الشروط أولاً', 'Accept the Terms first'),
    message: t(
      'فعّل «أوافق على الشروط وسياسة الخصوصية» ثم تابع.',
      'Turn on "I agree to the Terms and Privacy Policy", then continue.',
    ),
  });
}

const makeStyles = (c: Palette) => ({
  agreement: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    marginTop: spacing[4],
  },
  agreementText: { ...text.body(c), flex: 1 },
  error: {
    ...text.note(c),
    marginTop: spacing[2],
    color: c.danger[700],
  },
  submit: { marginTop: spacing[5] },
  back: { marginTop: spacing[3] },
});
