import { useEffect, useEffectEvent, useState } from 'react';
import { supportApi } from '@/core/api/supportApi';
import { sendUntilHeard } from '@/core/reads/sendOnce';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useSilentAction } from '@/ui/useAction';
import { type GuestForm, guestRequest } from './guestRequest';

export function useGuestSupport(initialEmail: string) {
  const kept = useKeptForm<GuestForm>('guest-support', {
    email: initialEmail,
    topic: 'account',
    orderRef: '',
    message: '',
  });
  const { form, change } = kept;
  const [sent, setSent] = useState(false);
  const [solved, setSolved] = useState(false);
  const { busy: sending, error, run } = useSilentAction({ ...kept, onSent: () => setSent(true) });
  const request = guestRequest(form);

  // The next opening starts empty: somebody else may write then.
  const forget = useEffectEvent(kept.discard);
  useEffect(() => () => forget(), []);

  return {
    form,
    change,
    error,
    view: solved ? 'solved' : sent ? 'sent' : 'form',
    sending,
    canSend: request !== null && !sending,
    /** The rest of the appeal is there. */
    lacksOrderRef: request === null && guestRequest({ ...form, topic: 'account' }) !== null,
    send: () => void (request && run(() => sendUntilHeard(() => supportApi.submitGuest(request)))),
    /** An answer on the way was enough. */
    solve: () => {
      change({ message: '' });
      setSolved(true);
    },
    resume: () => setSolved(false),
  } as const;
}
