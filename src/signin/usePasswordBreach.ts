import { useEffect, useState } from 'react';
import { authApi } from '@/core/api/authApi';
import { meetsPasswordRules } from './passwordRules';

/** The server is asked once the typing pauses for this long. */
const TYPING_PAUSE_MS = 600;

/**
 * True when the password in the field is known from data breaches. A check that has not answered,
 * or could not, reads as false: the server decides again when the account is created.
 */
export function usePasswordBreach(password: string): boolean {
  const [breached, setBreached] = useState<string | null>(null);
  const worthAsking = meetsPasswordRules(password);

  useEffect(() => {
    if (!worthAsking) return;
    let current = true;
    const timer = setTimeout(() => {
      authApi.passwordCheck(password).then(
        ({ data }) => current && setBreached(data.breached === true ? password : null),
        () => {}, // What is known stays.
      );
    }, TYPING_PAUSE_MS);
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [password, worthAsking]);

  return worthAsking && breached === password;
}
