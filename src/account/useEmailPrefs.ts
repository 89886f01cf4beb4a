import { getApiError } from '@/core/api/errors';
import { type EmailPrefs, usersApi } from '@/core/api/usersApi';
import { sessionNumber } from '@/core/personalMemory';
import { useServerRead } from '@/core/reads/serverRead';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

export const isPrefOn = ({ prefs }: Pick<EmailPrefs, 'prefs'>, key: string) => prefs?.[key] ?? true;

let last: Promise<unknown> = Promise.resolve();

/** One after another, so that the last flip of a switch is also the last that the server hears of. */
function inTurn<A>(send: () => Promise<A>): Promise<A> {
  const session = sessionNumber();
  const sent = last.then(() => {
    if (session !== sessionNumber()) throw new Error('session_ended');
    return send();
  });
  last = sent.catch(() => undefined);
  return sent;
}

export function useEmailPrefs() {
  const { write, ...read } = useServerRead<EmailPrefs>('email-prefs', {
    ask: usersApi.getEmailPrefs,
  });
  const tell = (failure: unknown) =>
    alert({ title: t('تعذّر الحفظ', 'Could not save'), message: getApiError(failure) });

  return {
    ...read,

    setMaster: (on: boolean) =>
      write(() => inTurn(() => usersApi.setMasterEmailEnabled(on)), {
        atOnce: true,
        show: (held) => ({ ...held, master_enabled: on }),
        isDone: (fresh) => fresh.master_enabled === on,
      }).catch(tell),

    /** Of the answer only the switch's own key counts: others may have been flipped since. */
    setCategory: (key: string, on: boolean) =>
      write(() => inTurn(() => usersApi.updateEmailPrefs({ [key]: on })), {
        atOnce: true,
        show: (held, answer) => ({
          ...held,
          prefs: { ...held.prefs, [key]: answer?.prefs[key] ?? on },
        }),
        isDone: (fresh) => isPrefOn(fresh, key) === on,
      }).catch(tell),
  };
}
