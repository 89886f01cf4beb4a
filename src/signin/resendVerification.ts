import { authApi } from '@/core/api/authApi';
import { sessionNumber } from '@/core/personalMemory';
import { AR_UNITS, counted, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type ResendState, recordResend } from './resendLimits';

type Resend =
  | { kind: 'sent'; limits: ResendState }
  /** The server sent nothing new yet. */
  | { kind: 'wait'; seconds: number }
  | { kind: 'failed' };

/** Asks for the confirmation mail again, and says so when none went out; not to the next person. */
export async function resendVerification(email: string): Promise<Resend> {
  const session = sessionNumber();
  const tell = (title: string, message: string) => {
    if (session === sessionNumber()) alert({ title, message });
  };
  const couldNotSend = (message: string): Resend => {
    tell(t('تعذّر الإرسال', "Couldn't send"), message);
    return { kind: 'failed' };
  };

  let answer: { address_blocked?: boolean; retry_after?: number } | null;
  try {
    answer = (await authApi.resendVerification(email)).data;
  } catch {
    return couldNotSend(t('حاول مرة أخرى بعد قليل.', 'Try again shortly.'));
  }
  if (answer?.address_blocked === true) {
    return couldNotSend(
      t(
        'لا نستطيع الإرسال إلى هذا البريد. غيّره من الإعدادات.',
        "We can't deliver to this address. Change it in Settings.",
      ),
    );
  }
  const seconds = answer?.retry_after;
  if (typeof seconds === 'number' && seconds > 0) {
    const time = counted(Math.ceil(seconds / 60), AR_UNITS.minute, 'minute');
    tell(
      t('لم نرسل رسالة جديدة', 'No new email sent'),
      t(`يمكنك إعادة الإرسال بعد ${time}.`, `You can resend in ${time}.`),
    );
    return { kind: 'wait', seconds };
  }
  const limits = await recordResend();
  return session === sessionNumber() ? { kind: 'sent', limits } : { kind: 'failed' };
}
