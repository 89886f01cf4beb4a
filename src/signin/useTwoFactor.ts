import { useState } from 'react';
import { getApiError, isTransientApiError } from '@/core/api/errors';
import { openOn } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useSingleRun } from '@/ui/useSingleRun';
import { alertIfAccountClosed, runReactivation } from './closedAccount';
import { OTP_LENGTH } from './otpInput';

const RECOVERY_CODE_MIN_LENGTH = 10;

/** The second step of a sign-in: the code of an authenticator app, or a saved recovery code. */
export function useTwoFactor() {
  const [mode, setMode] = useState<'code' | 'recovery'>('code');
  const [code, setCode] = useState('');
  const [recoveryCode, setRecoveryCode] = useState('');
  const [error, setError] = useState('');
  const [loading, run] = useSingleRun();

  const canSend =
    !loading &&
    (mode === 'code'
      ? code.length === OTP_LENGTH
      : recoveryCode.trim().length >= RECOVERY_CODE_MIN_LENGTH);

  const onVerifyCode = async () => {
    try {
      await useAuthStore.getState().verifyTwoFactor(code);
    } catch (failure) {
      if (alertIfAccountClosed(failure, { onReactivate: runReactivation })) return;
      // On a bad line the same code is worth another try.
      if (!isTransientApiError(failure)) setCode('');
      setError(getApiError(failure, t('رمز التحقق غير صحيح.', 'Invalid verification code.')));
    }
  };

  const onVerifyRecovery = async () => {
    try {
      await useAuthStore.getState().verifyRecoveryCode(recoveryCode.trim());
      promptReEnroll();
    } catch (failure) {
      if (alertIfAccountClosed(failure, { onReactivate: runReactivation })) return;
      setError(getApiError(failure, t('رمز الاسترداد غير صحيح.', 'Invalid recovery code.')));
    }
  };

  return {
    mode,
    code,
    recoveryCode,
    error,
    loading,
    canSend,
    setCode,
    setRecoveryCode,
    verify: () => {
      if (!canSend) return;
      setError('');
      void run(mode === 'code' ? onVerifyCode : onVerifyRecovery);
    },
    switchMode: () => {
      setError('');
      setCode('');
      setRecoveryCode('');
      setMode(mode === 'code' ? 'recovery' : 'code');
    },
    leave: () => useAuthStore.getState().cancelTwoFactor(),
  };
}

/** Shown over the signed-in screens: a recovery code turned the protection off. */
function promptReEnroll(): void {
  alert({
    title: t('التحقق بخطوتين متوقف الآن', 'Two-step verification is now off'),
    message: t(
      'استخدمت رمز استرداد، لذلك أوقفنا التحقق بخطوتين على حسابك. فعّله من جديد لحماية حسابك.',
      'You used a recovery code, so two-step verification is now off for your account. Turn it back on to keep your account protected.',
    ),
    buttons: [
      { text: t('لاحقاً', 'Later'), style: 'cancel' },
      {
        text: t('تفعيله الآن', 'Turn it on'),
        onPress: () => openOn('profile', { kind: 'two_factor_enroll' }),
      },
    ],
  });
}
