import { Text } from 'react-native';
import { authApi } from '@/core/api/authApi';
import { isRefusal } from '@/core/api/errorBody';
import { useOpenScreen } from '@/core/openScreen';
import { sessionNumber } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { useSilentAction } from '@/ui/useAction';
import { keepSetup } from './twoFactorSetup';
import { CODES_LOST } from './twoFactorTexts';

export function TwoFactorOnPanel({ codesLost }: { codesLost: boolean }) {
  const open = useOpenScreen();
  return (
    <>
      <NoteBox
        tone="success"
        icon="two-factor"
        title={t('التحقق بخطوتين مفعّل', 'Two-step verification is on')}
        texts={[
          t(
            'حسابك محمي بطبقة إضافية من الأمان. ستحتاج إلى تطبيق المصادقة للدخول.',
            'Your account is protected by an extra security layer. You will need your authenticator app to sign in.',
          ),
        ]}
      />
      {codesLost && <NoteBox tone="warning" icon="warning" isAlert texts={[CODES_LOST]} />}
      <Button
        label={t('تعطيل التحقق بخطوتين', 'Disable two-step verification')}
        variant="outline"
        onPress={() => open({ kind: 'two_factor_disable' })}
      />
    </>
  );
}

export function TwoFactorOffPanel() {
  const styles = useThemedStyles(makeStyles);
  const { busy, error, run } = useSilentAction();
  const begin = () =>
    run(async () => {
      const session = sessionNumber();
      const { data } = await authApi.setup2FA().catch((failure: unknown) => {
        // It may have been turned on elsewhere.
        if (isRefusal(failure)) void useAuthStore.getState().fetchUser();
        throw failure;
      });
      if (session !== sessionNumber()) return;
      keepSetup({ phase: 'enrolling', secret: data.secret, uri: data.otpauth_uri });
    });
  return (
    <>
      <Text style={styles.text}>
        {t(
          'أضف طبقة أمان إضافية. سيحتاج المخترق إلى كلمة المرور وهاتفك معاً للدخول.',
          'Add an extra layer of security. Even if your password is stolen, an attacker would still need your phone to sign in.',
        )}
      </Text>
      <Text style={styles.text}>
        {t(
          'ستحتاج إلى تطبيق مصادقة مثل Google Authenticator أو Microsoft Authenticator.',
          'You will need an authenticator app like Google Authenticator or Microsoft Authenticator.',
        )}
      </Text>
      {error && <ErrorNote message={error} />}
      <Button
        label={t('تفعيل التحقق بخطوتين', 'Enable two-step verification')}
        loading={busy}
        onPress={begin}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({ text: text.body(c) });
