import { useEffect, useEffectEvent, useState } from 'react';
import { supportApi } from '@/core/api/supportApi';
import { useKeptForm } from '@/shell/state/formMemory';
import { useAction } from '@/ui/useSingleRun';
import { type GuestForm, guestRequest } from './guestRequest';

const KEY = 'guest-support';

export function useGuestSupport(initialEmail: string) {
  const { form, change, discard } = useKeptForm<GuestForm>(KEY, {
    email: initialEmail,
    topic: 'account',
    orderRef: '',
    message: '',
  });
  const [sent, setSent] = useState(false);
  const [solved, setSolved] = useState(false);
  const { busy: sending, error, run } = useAction({ key: KEY, onSent: () => setSent(true) });
  const request = guestRequest(form);

  // The next opening starts empty: somebody else may write then.
  const forget = useEffectEvent(discard);
  useEffect(() => () => forget(), []);

  return {
    form,
    change,
    error,
    view: solved ? 'solved' : sent ? 'sent' : 'form',
    sending,
    canSend: request !== null && !sending,
    send: () => {
      if (!request) return;
      void run(async () => {
        await supportApi.submitGuest(request);
        discard();
        setSent(true);
      });
    },
    /** An answer on the way was enough. */
    solve: () => {
      change({ message: '' });
      setSolved(true);
    },
    resume: () => setSolved(false),
  } as const;
}
