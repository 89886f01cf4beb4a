import { useEffect, useState } from 'react';
import { authApi } from '@/core/api/authApi';
import { getApiError } from '@/core/api/errors';
import type { User } from '@/core/records/account';
import { writeAccount } from '@/core/session/writeAccount';
import { useTabVisible } from '@/core/tabPlace';
import { asciiDigitsOnly, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useCountdown } from '@/ui/useCountdown';
import { useSingleRun } from '@/ui/useSingleRun';
import { OTP_LENGTH } from './otpInput';
import { loadResendState, type ResendState } from './resendLimits';
import { resendVerification } from './resendVerification';

/** What the verification card does for one account whose address is not confirmed yet. */
export function useEmailVerification(user: User) {
  const [code, setCode] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [confirming, runConfirmation] = useSingleRun();
  const [sending, runResend] = useSingleRun();
  const [resendsToday, setResendsToday] = useState(0);
  const [wait, startWait] = useCountdown();

  const digits = asciiDigitsOnly(code);
  const canConfirm = digits.length === OTP_LENGTH;

  const showLimits = (limits: ResendState) => {
    startWait(limits.wait);
    setResendsToday(limits.today);
  };

  // The card on another tab, or a link's screen, may have sent a mail since this one was looked at.
  const visible = useTabVisible();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the limits are read whenever it comes into sight
  useEffect(() => {
    if (!visible) return;
    let open = true;
    void loadResendState().then((limits) => {
      if (!open) return;
      setResendsToday(limits.today);
      // The server may have named a longer wait, which goes on.
      if (limits.wait > wait) startWait(limits.wait);
    });
    return () => {
      open = false;
    };
  }, [visible]);

  const changeCode = (typed: string) => {
    setCode(typed);
    setError(null);
  };

  const sendCode = async () => {
    setError(null);
    try {
      await writeAccount(() => authApi.verifyEmailCode(digits), {
        known: { is_email_verified: true },
        isDone: (fresh) => fresh.is_email_verified,
      });
      alert({ title: t('تم تأكيد بريدك ✓', 'Your email is confirmed ✓') });
    } catch (failure) {
      setError(getApiError(failure, t('تعذّر التحقق. حاول مجدداً.', "Couldn't verify. Try again.")));
    }
  };
  const confirmCode = () => {
    if (canConfirm) void runConfirmation(sendCode);
  };

  const askForMail = async () => {
    // The card on another tab, or a link's screen, may have sent one since this card opened.
    const limits = await loadResendState();
    if (limits.wait > 0) return showLimits(limits);
    const result = await resendVerification(user.email);
    if (result.kind === 'wait') startWait(result.seconds);
    if (result.kind === 'sent') {
      showLimits(result.limits);
      alert({
        title: t('تم الإرسال ✓', 'Sent ✓'),
        message: t(
          'تحقق من بريدك خلال دقائق (ومجلد الرسائل غير المرغوب فيها).',
          'Check your inbox within a few minutes (and your spam folder).',
        ),
      });
    }
  };
  const resend = () => {
    if (wait === 0) void runResend(askForMail);
  };

  return {
    code,
    changeCode,
    canConfirm,
    confirming,
    confirmCode,
    error,
    sending,
    wait,
    resendsToday,
    resend,
  };
}
