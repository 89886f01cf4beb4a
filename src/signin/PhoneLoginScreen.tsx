import { Text, View } from 'react-native';
import { AR_UNITS, arabicCount, isAr, ltrIsolate, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { PageTitle } from '@/ui/pages/PageTitle';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { OtpField } from './OtpField';
import { usePhoneLogin } from './usePhoneLogin';

type PhoneLogin = ReturnType<typeof usePhoneLogin>;

/** Sign-in with the account's mobile number and a code from its mailbox. No button of the app opens it. */
export function PhoneLoginScreen({ onBackToLogin }: { onBackToLogin: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const login = usePhoneLogin();
  return (
    <FormPage>
      <AuthHeader />
      {login.step === 'phone' ? <NumberStep login={login} /> : <CodeStep login={login} />}
      <View style={styles.wayOut}>
        <TextLink role="button" disabled={login.loading} onPress={onBackToLogin}>
          {t('العودة إلى تسجيل الدخول بالبريد', 'Back to email sign in')}
        </TextLink>
      </View>
    </FormPage>
  );
}

function NumberStep({ login }: { login: PhoneLogin }) {
  const styles = useThemedStyles(makeStyles);
  const label = t('رقم الهاتف', 'Phone number');
  return (
    <>
      <PageTitle
        title={t('تسجيل الدخول بالهاتف', 'Sign in with phone')}
        subtitle={t(
          'أدخل رقم هاتفك العراقي وسنرسل رمز التحقق إلى بريدك الإلكتروني.',
          "Enter your Iraqi phone number and we'll email you a verification code.",
        )}
      />
      <Text style={styles.label}>{label}</Text>
      <View style={styles.numberRow}>
        <View style={styles.country}>
          <Text style={styles.countryText} maxFontSizeMultiplier={1.3}>
            🇮🇶 +964
          </Text>
        </View>
        <View style={styles.number}>
          <Input
            accessibilityLabel={label}
            value={login.phone}
            onChangeText={login.setPhone}
            editable={!login.loading}
            placeholder="07XX XXX XXXX"
            keyboardType="phone-pad"
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="tel"
            forceLtr
            returnKeyType="go"
            onSubmitEditing={login.sendCode}
          />
        </View>
      </View>
      <Text style={styles.hint}>
        {t(
          'سيصلك الرمز على بريدك الإلكتروني المرتبط بهذا الرقم',
          'The code will arrive at the email linked to this number',
        )}
      </Text>
      <View style={styles.submit}>
        <Button
          label={t('إرسال رمز التحقق', 'Send verification code')}
          disabled={!login.canSend}
          loading={login.loading}
          onPress={login.sendCode}
        />
      </View>
    </>
  );
}

function CodeStep({ login }: { login: PhoneLogin }) {
  const styles = useThemedStyles(makeStyles);
  const { resendWait } = login;
  return (
    <>
      <PageTitle
        title={t('أدخل رمز التحقق', 'Enter verification code')}
        subtitle={t(
          'أرسلنا الرمز إلى بريدك الإلكتروني المرتبط بالرقم',
          'We sent the code to your email linked to',
        )}
      />
      <Text style={styles.sentFor}>{ltrIsolate(login.phone)}</Text>
      <OtpField
        label={t('رمز التحقق (٦ أرقام)', 'Verification code (6 digits)')}
        accessibilityLabel={t('رمز التحقق', 'Verification code')}
        placeholder="000000"
        value={login.code}
        onChangeCode={login.setCode}
        editable={!login.loading}
        autoFocus
        onSubmitEditing={login.verify}
      />
      <View style={styles.submit}>
        <Button
          label={t('تحقق ودخول', 'Verify and sign in')}
          disabled={!login.canVerify}
          loading={login.loading}
          onPress={login.verify}
        />
      </View>
      <View style={styles.wayOut}>
        <TextLink
          role="button"
          disabled={login.loading || resendWait > 0}
          onPress={login.resendCode}
        >
          {resendWait > 0
            ? t(
                `إعادة الإرسال خلال ${arabicCount(resendWait, AR_UNITS.second)}`,
                `Resend in ${resendWait}s`,
              )
            : t('لم يصلك الرمز؟ أعِد الإرسال', "Didn't get it? Resend")}
        </TextLink>
        <TextLink role="button" disabled={login.loading} onPress={login.changeNumber}>
          {t('تغيير رقم الهاتف', 'Change phone number')}
        </TextLink>
      </View>
    </>
  );
}

const makeStyles = (c: Palette) => ({
  label: { ...text.label(c), marginTop: spacing[4] },
  // A number reads from left to right in both languages, its country code first.
  numberRow: {
    flexDirection: isAr ? 'row-reverse' : 'row',
    alignItems: 'flex-end',
    gap: spacing[2],
  },
  country: {
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
    borderWidth: 1.5,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[100],
  },
  countryText: { ...text.item(c), color: c.neutral[700], writingDirection: 'ltr' },
  number: { flex: 1, marginTop: -spacing[2] },
  hint: { ...text.note(c), marginTop: spacing[2] },
  sentFor: {
    ...text.heading(c),
    marginTop: spacing[3],
    textAlign: 'center',
  },
  submit: { marginTop: spacing[6] },
  wayOut: { marginTop: spacing[3] },
});
