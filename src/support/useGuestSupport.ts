import { useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { useKeptForm } from '@/shell/state/formMemory';
import { useSingleRun } from '@/ui/useSingleRun';
import { type GuestForm, guestRequest } from './guestRequest';
import { supportApi } from './supportApi';

export function useGuestSupport(initialEmail: string) {
  const { form, change, discard } = useKeptForm<GuestForm>('guest-support', {
    email: initialEmail,
    topic: 'account',
    orderRef: '',
    message: '',
  });
  const [error, setError] = useState('');
  const [sent, setSent] = useState(false);
  const [solved, setSolved] = useState(false);
  const [sending, run] = useSingleRun();
  const request = guestRequest(form);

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
        setError('');
        try {
          await supportApi.submitGuest(request);
          discard();
          setSent(true);
        } catch (failure) {
          setError(getApiError(failure));
        }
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
