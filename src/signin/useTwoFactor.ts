import { useState } from 'react';
import { getApiError, isTransientApiError } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { t, toAsciiDigits } from '@/core/words';
import { useSingleRun } from '@/ui/useSingleRun';
import { alertIfAccountClosed, runReactivation } from './closedAccount';
import { OTP_LENGTH } from './otpInput';
import { promptReEnroll } from './secondStepOff';

const RECOVERY_CODE_MIN_LENGTH = 10;

/** The second step of a sign-in: the code of an authenticator app, or a saved recovery code. */
export function useTwoFactor() {
  const [mode, setMode] = useState<'code' | 'recovery'>('code');
  const [code, setCode] = useState('');
  const [recoveryCode, setRecoveryCode] = useState('');
  const [error, setError] = useState('');
  const [loading, run] = useSingleRun();
  const sentRecoveryCode = toAsciiDigits(recoveryCode).trim();

  const canSend =
    !loading &&
    (mode === 'code'
      ? code.length === OTP_LENGTH
      : sentRecoveryCode.length >= RECOVERY_CODE_MIN_LENGTH);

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
      const { kind } = await useAuthStore.getState().verifyRecoveryCode(sentRecoveryCode);
      if (kind === 'ok') promptReEnroll();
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
