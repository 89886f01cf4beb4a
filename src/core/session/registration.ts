import { type AxiosResponse, isAxiosError } from 'axios';
import { authApi, type Registration } from '../api/authApi';
import { isRefusal } from '../api/errorBody';
import { authErrorCode } from '../api/errors';
import type { TokenGrant } from '../records/account';

/** The address whose registration was sent and never answered: its account may be there. */
let unanswered: string | null = null;

/** Where an answer was lost, what was typed signs in to the account that may have been made. */
export async function registerOnce(registration: Registration): Promise<AxiosResponse<TokenGrant>> {
  const { email, password } = registration;
  try {
    return await authApi.register(registration);
  } catch (failure) {
    const isLost = isAxiosError(failure) && !isRefusal(failure);
    if (isLost) unanswered = email;
    const isTaken = authErrorCode(failure) === 'email_taken';
    if (unanswered !== email || !(isLost || isTaken)) throw failure;
    return await authApi.login({ email, password }).catch(() => {
      throw failure;
    });
  }
}
