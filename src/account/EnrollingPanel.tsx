import { useState } from 'react';
import { Text, View } from 'react-native';
import { authApi } from '@/core/api/authApi';
import { openOn } from '@/core/openScreen';
import { writeAccount } from '@/core/session/writeAccount';
import { useScreenReturn } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { announced, ledTo } from '@/device/announced';
import { openAddress } from '@/device/openAddress';
import { OtpField } from '@/signin/OtpField';
import { OTP_LENGTH } from '@/signin/otpInput';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { useReadNext } from '@/ui/readingPlace';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, monoFont, spacing } from '@/ui/tokens';
import { useSilentAction } from '@/ui/useAction';
import { keepSetup } from './twoFactorSetup';
import { CODES_LOST, JUST_ENABLED, SAVE_CODES } from './twoFactorTexts';
import { useOwnScreen } from './useOwnScreen';

/** First the key goes to an authenticator app, then a code from there proves it. */
export function EnrollingPanel({ secret, uri }: { secret: string; uri: string }) {
  return (
    <>
      <AddKeyStep secret={secret} uri={uri} />
      <ConfirmStep />
    </>
  );
}

function AddKeyStep({ secret, uri }: { secret: string; uri: string }) {
  const styles = useThemedStyles(makeStyles);
  const [manual, setManual] = useState(false);
  const step = useReadNext<Text>();
  const openApp = () =>
    openAddress(uri).catch(() => {
      setManual(true);
      alert({
        title: t('لا يوجد تطبيق مصادقة', 'No authenticator app'),
        message: t(
          'لم يتم العثور على تطبيق مصادقة. اضبط الإعداد يدوياً باستخدام المفتاح أدناه.',
          'No authenticator app found. Set up manually with the key shown below.',
        ),
      });
    });
  return (
    <View style={styles.card}>
      <Text ref={step} style={styles.step} {...announced} {...ledTo} role="heading">
        {t('الخطوة ١', 'Step 1')}
      </Text>
      <Text style={styles.text}>
        {t('أضف المفتاح إلى تطبيق المصادقة لديك:', 'Add the key to your authenticator app:')}
      </Text>
      <Button
        label={t('فتح في تطبيق المصادقة', 'Open in authenticator app')}
        variant="outline"
        trailingIcon="external"
        onPress={openApp}
      />
      <TextLink role="button" onPress={() => setManual(!manual)}>
        {manual
          ? t('إخفاء الإعداد اليدوي', 'Hide manual setup')
          : t('أو اضبط الإعداد يدوياً', 'Or set up manually')}
      </TextLink>
      {manual && (
        <>
          <Text style={styles.text}>
            {t(
              'انسخ هذا المفتاح والصقه في تطبيق المصادقة (اضغط مطوّلاً للنسخ):',
              'Copy this key into your authenticator app (long-press to copy):',
            )}
          </Text>
          <Input
            accessibilityLabel={t('مفتاح الإعداد', 'Setup key')}
            value={secret}
            // Not `editable={false}`: a phone selects nothing in such a field.
            showSoftInputOnFocus={false}
            selectTextOnFocus
            multiline
            autoComplete="off"
            importantForAutofill="no"
            forceLtr
            style={styles.key}
          />
        </>
      )}
    </View>
  );
}

function ConfirmStep() {
  const styles = useThemedStyles(makeStyles);
  const [code, setCode] = useState('');
  const { busy, error, setError, run } = useSilentAction();
  const screen = useOwnScreen();
  useScreenReturn(() => setCode(''));
  const confirm = () =>
    run(async () => {
      const answer = await writeAccount(() => authApi.enable2FA(code), {
        known: { is_totp_enabled: true },
        isDone: (fresh) => fresh.is_totp_enabled,
      }).catch(screen.tellIfLeft);
      if (!screen.inFront()) leadBack(answer ? SAVE_CODES : CODES_LOST);
      keepSetup(
        answer
          ? { phase: 'recovery_codes', codes: answer.data.recovery_codes }
          : { phase: 'codes_lost' },
      );
    });
  return (
    <View style={styles.card}>
      <Text style={styles.step} role="heading">
        {t('الخطوة ٢', 'Step 2')}
      </Text>
      <Text style={styles.text}>
        {t(
          'أدخل الرمز المكوّن من ٦ أرقام من تطبيق المصادقة:',
          'Enter the 6-digit code from your authenticator app:',
        )}
      </Text>
      <OtpField
        label=""
        accessibilityLabel={t('رمز المصادقة المكوّن من ٦ أرقام', '6-digit verification code')}
        placeholder="000000"
        editable={!busy}
        value={code}
        onChangeCode={(typed) => {
          setError(null);
          setCode(typed);
        }}
      />
      {error && <ErrorNote message={error} />}
      <Button
        label={t('تأكيد وتفعيل', 'Verify and enable')}
        disabled={code.length !== OTP_LENGTH}
        loading={busy}
        onPress={confirm}
      />
    </View>
  );
}

/** The codes wait on the screen, for somebody who left it before they came. */
const leadBack = (message: string) =>
  alert({
    title: JUST_ENABLED,
    message,
    buttons: [
      {
        text: t('حسناً', 'OK'),
        onPress: () => openOn('profile', { kind: 'two_factor_enroll' }),
      },
    ],
  });

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[4] },
  step: text.heading(c),
  text: text.body(c),
  key: { fontFamily: monoFont, textAlign: 'center' },
});
