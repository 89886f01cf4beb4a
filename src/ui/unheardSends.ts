import { errorAnswer } from '@/core/api/errorBody';
import { useConnectivity } from '@/core/connectivity';
import { onSessionEnd } from '@/core/personalMemory';
import { bidiIsolate, t } from '@/core/words';
import { isConfirmed } from './isConfirmed';
import type { Ask } from './useSingleRun';

/** What was sent without an answer: it may have been done. */
const unheard = new Set<string>();
onSessionEnd(() => unheard.clear());

const sendAgain = (mayBeDone: string) =>
  isConfirmed({
    title: t('إرسال مرة أخرى؟', 'Send again?'),
    message: mayBeDone,
    no: t('تراجع', 'Back'),
    yes: t('إرسال', 'Send'),
  });

/** For what can be looked up, unless the server doesn't tell or its words were changed since. */
export const mayGoOutAgain =
  (isChanged: boolean) =>
  async (isMissing: boolean): Promise<boolean> => {
    if (isMissing && !isChanged) return true;
    return sendAgain(
      isMissing
        ? t(
            'ربما وصل ما أرسلته قبل أن تعدّله. إن أرسلت هذا أيضاً فقد يصبحان اثنين.',
            'What you sent before you changed it may have arrived. If you send this, too, there may be two.',
          )
        : t(
            'انقطع الاتصال في المرة السابقة قبل أن يصل الرد، وربما تم الأمر. لا يمكننا التأكّد منه الآن.',
            "Last time the connection dropped before an answer came, so this may have gone through. We can't check that right now.",
          ),
    );
  };

/**
 * For what nobody can look up afterwards, such as a mail. `key` names all that is sent; `ask` asks
 * before the same goes out once more although the first may have got through.
 */
export function onceByKey(key: string, mayBeDone: string) {
  const ask: Ask = async () => (unheard.has(key) ? sendAgain(mayBeDone) : true);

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
