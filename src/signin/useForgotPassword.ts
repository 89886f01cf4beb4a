import { useState } from 'react';
import { authApi } from '@/core/api/authApi';
import { errorAnswer } from '@/core/api/errorBody';
import { getApiError, isTransientApiError } from '@/core/api/errors';
import { mailMayBeSent, onceByKey } from '@/ui/unheardSends';
import { useSingleRun } from '@/ui/useSingleRun';

export function useForgotPassword() {
  const [email, setEmail] = useState('');
  const [error, setError] = useState('');
  const [sent, setSent] = useState(false);
  const [loading, run] = useSingleRun();
  const canSend = email.includes('@') && !loading;

  const address = email.trim();
  const once = onceByKey(`reset-link:${address}`, mailMayBeSent(address));
  const request = async () => {
    setError('');
    try {
      await once.send(() => authApi.forgotPassword(address));
      setSent(true);
    } catch (failure) {
      // A refused address looks like an accepted one, so that nobody learns who has an account.
      if (errorAnswer(failure) && !isTransientApiError(failure)) setSent(true);
      else setError(getApiError(failure));
    }
  };

  return {
    email,
    error,
    sent,
    loading,
    canSend,
    changeEmail: (text: string) => {
      setEmail(text);
      setError('');
    },
    send: () => {
      if (canSend) void run(request, once.ask);
    },
  };
}
