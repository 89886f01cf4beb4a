import { useState } from 'react';
import { authApi } from '@/core/api/authApi';
import { getApiError } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { normalizeIraqiPhone, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useCountdown } from '@/ui/useCountdown';
import { useSingleRun } from '@/ui/useSingleRun';
import { OTP_LENGTH } from './otpInput';

const RESEND_WAIT_SECONDS = 45;

/** Two steps: the number of the account, then the code that is mailed to its address. */
export function usePhoneLogin() {
  const [step, setStep] = useState<'phone' | 'otp'>('phone');
  const [phone, setPhone] = useState('');
  const [code, setCode] = useState('');
  const [loading, run] = useSingleRun();
  const [resendWait, startResendWait] = useCountdown();

  const canSend = phone.trim() !== '';
  const canVerify = code.length === OTP_LENGTH;

  /** Runs one request; its failure is told under a title that names the step. */
  const attempt = (failureTitle: string, work: () => Promise<unknown>) =>
    void run(async () => {
      try {
        await work();
      } catch (failure) {
        alert({ title: failureTitle, message: getApiError(failure) });
      }
    });

  const sendCode = () => {
    if (!canSend) return;
    attempt(t('تعذّر إرسال الرمز', 'Could not send code'), async () => {
      const number = normalizeIraqiPhone(phone);
      await authApi.sendPhoneOtp(number);
      setPhone(number);
      setStep('otp');
      startResendWait(RESEND_WAIT_SECONDS);
    });
  };

  const resendCode = () => {
    if (resendWait > 0) return;
    attempt(t('تعذّر إعادة إرسال الرمز', 'Could not resend the code'), async () => {
      await authApi.sendPhoneOtp(phone);
      startResendWait(RESEND_WAIT_SECONDS);
    });
  };

  const verify = () => {
    if (!canVerify) return;
    attempt(t('الرمز غير صحيح', 'Invalid code'), () =>
      useAuthStore.getState().phoneLogin(phone, code),
    );
  };

  const changeNumber = () => {
    setStep('phone');
    setCode('');
    startResendWait(0);
  };

  return {
    step,
    phone,
    setPhone,
    code,
    setCode,
    loading,
    resendWait,
    canSend,
    canVerify,
    sendCode,
    resendCode,
    verify,
    changeNumber,
  };
}
