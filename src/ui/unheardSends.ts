import { errorAnswer } from '@/core/api/errorBody';
import { useConnectivity } from '@/core/connectivity';
import { onSessionEnd } from '@/core/personalMemory';
import { bidiIsolate, t } from '@/core/words';
import { alert } from '@/device/alerts';
import type { Ask } from './useSingleRun';

/** What was sent without an answer: it may have been done. */
const unheard = new Set<string>();
onSessionEnd(() => unheard.clear());

/**
 * For what nobody can look up afterwards, such as a mail. `key` names all that is sent; `ask` asks
 * before the same goes out once more although the first may have got through.
 */
export function onceByKey(key: string, mayBeDone: string) {
  const ask: Ask = () =>
    new Promise((answer) => {
      if (!unheard.has(key)) return answer(true);
      alert({
        title: t('إرسال مرة أخرى؟', 'Send again?'),
        message: mayBeDone,
        onDismiss: () => answer(false),
        buttons: [
          { text: t('تراجع', 'Back'), style: 'cancel', onPress: () => answer(false) },
          { text: t('إرسال', 'Send'), onPress: () => answer(true) },
        ],
      });
    });

  const send = async <A>(work: () => Promise<A>): Promise<A> => {
    // On a line that was dead before, hardly anything gets through.
    const wasOffline = useConnectivity.getState().offline;
    try {
      const answer = await work();
      unheard.delete(key);
      return answer;
    } catch (failure) {
      if (errorAnswer(failure)) unheard.delete(key);
      else if (!wasOffline) unheard.add(key);
      throw failure;
    }
  };
  return { ask, send };
}

export const mailMayBeSent = (address: string): string =>
  t(
    `انقطع الاتصال قبل أن يصل الرد، وربما أرسلنا الرسالة إلى ${bidiIsolate(address)}. تحقّق من بريدك أولاً.`,
    `The connection dropped before an answer came. Our email to ${address} may be on its way: check your inbox first.`,
  );
