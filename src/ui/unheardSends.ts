import { errorAnswer } from '@/core/api/errorBody';
import { useConnectivity } from '@/core/connectivity';
import { onSessionEnd } from '@/core/personalMemory';
import { noteOpenEnd } from '@/core/reads/lateOutcome';
import type { NoteTry } from '@/core/reads/sendOnce';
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

/** Knows of its tries as long as its words are kept, see `useKeptForm`. */
type KeptTries = { noteTry: NoteTry; settle(sent: object): void };

/**
 * For what nobody can look up afterwards, such as a mail. `key` names all that is sent; `ask` comes
 * before each try, and asks before the same goes out once more although the first may have got
 * through. From a `kept` form it does so after the app's end, too.
 */
export function onceByKey(key: string, mayBeDone: string, kept?: KeptTries) {
  let wasTried = false;
  const ask: Ask = async () => {
    // Before it is sent: the app may end while it is on its way.
    const isAnotherTry = kept?.noteTry(true).mayRepeat !== undefined;
    wasTried = isAnotherTry || unheard.has(key);
    unheard.add(key);
    return wasTried ? sendAgain(mayBeDone) : true;
  };
  const forget = () => {
    unheard.delete(key);
    kept?.settle({});
  };

  const send = async <A>(work: () => Promise<A>): Promise<A> => {
    // On a line that was dead before, hardly anything gets through.
    const gotOut = wasTried || !useConnectivity.getState().offline;
    try {
      const answer = await work();
      forget();
      return answer;
    } catch (failure) {
      if (errorAnswer(failure) || !gotOut) forget();
      else noteOpenEnd(failure);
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
