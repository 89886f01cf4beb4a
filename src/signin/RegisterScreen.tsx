import { useRef } from 'react';
import { Text, type TextInput, type TextInputProps, View } from 'react-native';
import { retryButtonLabel } from '@/core/api/errors';
import { SITE_HOST } from '@/core/config';
import { isAr, t, textStart } from '@/core/words';
import { alert } from '@/device/alerts';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { Toggle } from '@/ui/Toggle';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { AuthFormBody } from './AuthFormBody';
import { AuthHeader } from './AuthHeader';
import { AuthTitle } from './AuthTitle';
import { EmailTypoRow } from './EmailTypoRow';
import { LegalConsentText } from './LegalConsentText';
import { EXAMPLE_EMAIL } from './LoginFields';
import type { RegisterFields } from './registerRules';
import { SocialSignInButtons } from './SocialSignInButtons';
import { SupportLink } from './SupportLink';
import { TrustStrip } from './TrustStrip';
import { useRegistration } from './useRegistration';

interface RegisterScreenProps {
  onBackToLogin: () => void;
  onContactSupport: () => void;
}

export function RegisterScreen({ onBackToLogin, onContactSupport }: RegisterScreenProps) {
  const styles = useThemedStyles(makeStyles);
  const firstName = useRef<TextInput>(null);
  const lastName = useRef<TextInput>(null);
  const password = useRef<TextInput>(null);
  const form = useRegistration({
    onBackToLogin,
    focusPassword: () => password.current?.focus(),
  });
  const busy = form.submitting || form.socialBusy;

  const field = (name: keyof RegisterFields) => ({
    value: form.fields[name],
    onChangeText: (text: string) => form.setField(name, text),
    errorText: form.errors[name],
    editable: !form.submitting,
  });

  return (
    <AuthFormBody>
      <AuthHeader />
      <AuthTitle
        title={t('أهلاً بك في نوفيل', 'Welcome to Nuvel')}
        subtitle={t('أنشئ حسابك للبدء', 'Create your account to get started')}
      />
      <Input
        {...field('email')}
        {...LEADS_ON}
        onSubmitEditing={() => firstName.current?.focus()}
        label={t('البريد الإلكتروني', 'Email')}
        placeholder={EXAMPLE_EMAIL}
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="email-address"
        autoComplete="email"
        forceLtr
      />
      <EmailTypoRow
        email={form.fields.email}
        onCorrect={(email) => form.setField('email', email)}
      />
      <View style={styles.names}>
        <View style={styles.name}>
          <Input
            {...field('firstName')}
            {...LEADS_ON}
            onSubmitEditing={() => lastName.current?.focus()}
            inputRef={firstName}
            label={t('الاسم الأول', 'First name')}
            autoComplete="given-name"
          />
        </View>
        <View style={styles.name}>
          <Input
            {...field('lastName')}
            {...LEADS_ON}
            onSubmitEditing={() => password.current?.focus()}
            inputRef={lastName}
            label={t('اسم العائلة', 'Last name')}
            autoComplete="family-name"
          />
        </View>
      </View>
      <Text style={styles.hint}>
        {t(
          'إن لم يكن في هويتك اسم عائلة، اكتب اسم أبيك واسم جدّك.',
          "If your ID has no family name, write your father's and grandfather's names.",
        )}
      </Text>
      <SafetyNote />
      <Input
        {...field('password')}
        errorText={form.errors.password ?? (form.breached ? breachText() : undefined)}
        inputRef={password}
        label={t('كلمة المرور', 'Password')}
        helperText={t(
          '١٠ أحرف كحد أدنى، حرف ورقم على الأقل',
          'At least 10 characters, with one letter and one digit',
        )}
        secureTextEntry
        autoCapitalize="none"
        autoComplete="new-password"
        returnKeyType="go"
        onSubmitEditing={form.submit}
      />

      <View style={styles.agreement}>
        <Toggle
          value={form.termsAccepted}
          onValueChange={form.setTermsAccepted}
          disabled={form.submitting}
          missing={form.termsMissing}
          accessibilityLabel={t(
            'أوافق على الشروط وسياسة الخصوصية',
            'I agree to the Terms and Privacy Policy',
          )}
        />
        <LegalConsentText variant="agree" style={styles.agreementText} />
      </View>
      {form.termsMissing && (
        <Text style={styles.error} aria-live="polite">
          {t('يجب الموافقة على الشروط للمتابعة', 'You must accept the Terms to continue')}
        </Text>
      )}
      {form.hasErrors && (
        <Text style={styles.error} aria-live="polite">
          {t(
            'يرجى تعبئة الحقول المظللة باللون الأحمر.',
            'Please fill in the fields highlighted in red.',
          )}
        </Text>
      )}

      <View style={styles.submit}>
        <Button
          label={
            form.wait > 0 ? retryButtonLabel(form.wait, isAr) : t('إنشاء الحساب', 'Create account')
          }
          loading={form.submitting}
          disabled={form.socialBusy || form.wait > 0}
          onPress={form.submit}
          testID="register-submit"
        />
      </View>
      <SocialSignInButtons
        busy={form.submitting}
        terms={{ termsAccepted: form.termsAccepted, onTermsMissing: askForTerms }}
        onSubmittingChange={form.setSocialBusy}
        testIDPrefix="register"
      />
      <View style={styles.back}>
        <Button
          variant="ghost"
          label={t('لديك حساب؟ تسجيل الدخول', 'Already have an account? Sign in')}
          disabled={busy}
          onPress={onBackToLogin}
        />
      </View>
      <SupportLink
        label={t('التسجيل لا يعمل؟', 'Registration not working?')}
        onPress={onContactSupport}
        testID="register-support-link"
      />
      <TrustStrip />
    </AuthFormBody>
  );
}

/** The keyboard's next key goes on to another field, and the keyboard stays. */
const LEADS_ON: TextInputProps = { returnKeyType: 'next', submitBehavior: 'submit' };

const breachText = () =>
  t(
    'ظهرت كلمة المرور هذه في تسريبات بيانات معروفة، فلا يمكن استخدامها. اختر كلمة أخرى.',
    "This password has appeared in known data leaks, so it can't be used. Choose another.",
  );

function askForTerms(): void {
  alert({
    title: t('وافق على الشروط أولاً', 'Accept the Terms first'),
    message: t(
      'فعّل «أوافق على الشروط وسياسة الخصوصية» ثم تابع.',
      'Turn on "I agree to the Terms and Privacy Policy", then continue.',
    ),
  });
}

/** Against copies of the app that collect phone numbers and fees. */
function SafetyNote() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.note} testID="register-no-referral-note">
      <View aria-hidden>
        <Icon name="two-factor" size={18} tone="muted" />
      </View>
      <Text style={styles.noteText}>
        {t(
          `التسجيل في نوفيل لا يطلب رمز إحالة ولا رقم هاتف. حمّل نوفيل من ${SITE_HOST} أو من صفحتنا الرسمية في المتجر فقط.`,
          `Nuvel sign-up never asks for a referral code or a phone number. Get Nuvel only from ${SITE_HOST} or our official store listing.`,
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  names: { flexDirection: 'row', gap: spacing[3] },
  name: { flex: 1 },
  hint: {
    marginTop: spacing[2],
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 13,
    lineHeight: 20,
    color: c.neutral[500],
    textAlign: textStart,
  },
  note: {
    flexDirection: 'row',
    gap: spacing[2],
    marginTop: spacing[4],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  noteText: {
    flex: 1,
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 13,
    lineHeight: 20,
    color: c.neutral[600],
    textAlign: textStart,
  },
  agreement: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    marginTop: spacing[4],
  },
  agreementText: {
    flex: 1,
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 14,
    lineHeight: 24,
    color: c.neutral[700],
    textAlign: textStart,
  },
  error: {
    marginTop: spacing[2],
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 13,
    lineHeight: 20,
    color: c.danger[700],
    textAlign: textStart,
  },
  submit: { marginTop: spacing[5] },
  back: { alignItems: 'center', marginTop: spacing[3] },
});
