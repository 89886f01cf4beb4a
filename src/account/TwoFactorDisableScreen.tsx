import { useState } from 'react';
import { Text } from 'react-native';
import { authApi } from '@/core/api/authApi';
import { useAuthStore } from '@/core/session/authStore';
import { writeAccount } from '@/core/session/writeAccount';
import { useScreenReturn } from '@/core/tabPlace';
import { t } from '@/core/words';
import { OtpField } from '@/signin/OtpField';
import { OTP_LENGTH } from '@/signin/otpInput';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { useAction } from '@/ui/useAction';
import { FormScreen } from './FormScreen';
import { forgetSetup } from './twoFactorSetup';
import { useFreshAccount, useOwnScreen } from './useOwnScreen';

export function TwoFactorDisableScreen() {
  // A first password, set in the browser, takes the code's place.
  useFreshAccount();
  const styles = useThemedStyles(makeStyles);
  const isOn = useAuthStore(({ user }) => user?.is_totp_enabled === true);
  const byCode = useAuthStore(({ user }) => user?.has_password === false);
  const screen = useOwnScreen();
  return (
    <FormScreen title={t('تعطيل التحقق بخطوتين', 'Disable two-step verification')}>
      <NoteBox
        tone="warning"
        icon="warning"
        texts={[
          t(
            'تعطيل التحقق بخطوتين يقلل من حماية حسابك. أي شخص يحصل على كلمة المرور سيتمكن من الدخول دون عائق إضافي.',
            'Disabling two-step verification reduces your account security. Anyone with your password will be able to sign in without any additional barrier.',
          ),
        ]}
      />
      {isOn ? (
        <ProofForm key={String(byCode)} byCode={byCode} onDone={screen.close} />
      ) : (
        <Text style={styles.text}>
          {t('تم تعطيل التحقق بخطوتين بالفعل.', 'Two-step verification is already off.')}
        </Text>
      )}
    </FormScreen>
  );
}

/** The password, or a code where the account has none. */
function ProofForm({ byCode, onDone }: { byCode: boolean; onDone: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const [proof, setProof] = useState('');
  const { busy, error, setError, run } = useAction();
  useScreenReturn(() => setProof(''));
  const isComplete = byCode ? proof.length === OTP_LENGTH : proof !== '';
  const change = (typed: string) => {
    setError(null);
    setProof(typed);
  };
  const turnOff = async () => {
    const done = await run(() =>
      writeAccount(() => authApi.disable2FA(proof), {
        known: { is_totp_enabled: false },
        isDone: (fresh) => !fresh.is_totp_enabled,
      }),
    );
    if (!done) return;
    forgetSetup();
    onDone();
  };
  return (
    <>
      <Text style={styles.text}>
        {byCode
          ? t(
              'أدخل الرمز المكوّن من ٦ أرقام من تطبيق المصادقة للتأكيد:',
              'Enter the 6-digit code from your authenticator app to confirm:',
            )
          : t('أدخل كلمة المرور للتأكيد:', 'Enter your password to confirm:')}
      </Text>
      {byCode ? (
        <OtpField
          label={t('رمز التحقق', 'Verification code')}
          editable={!busy}
          value={proof}
          onChangeCode={change}
        />
      ) : (
        <Input
          label={t('كلمة المرور', 'Password')}
          placeholder={t('أكّد بكلمة المرور', 'Confirm with your password')}
          secureTextEntry
          editable={!busy}
          value={proof}
          onChangeText={change}
        />
      )}
      {error && <ErrorNote message={error} />}
      <Button
        label={t('تعطيل التحقق بخطوتين', 'Disable two-step verification')}
        variant="outline"
        disabled={!isComplete}
        loading={busy}
        onPress={turnOff}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({ text: text.body(c) });
