import { type AxiosResponse, isAxiosError } from 'axios';
import { authApi, type Registration } from '../api/authApi';
import { isRefusal } from '../api/errorBody';
import { authErrorCode } from '../api/errors';
import type { TokenGrant } from '../records/account';

/** The address whose registration may have made an account that nobody has heard of. */
let unheard: string | null = null;

/** Where an answer was lost, what was typed signs in to the account that may have been made. */
export async function registerOnce(registration: Registration): Promise<AxiosResponse<TokenGrant>> {
  const { email, password } = registration;
  try {
    const answer = await authApi.register(registration);
    // Its person may have left the form meanwhile.
    unheard = email;
    return answer;
  } catch (failure) {
    const isLost = isAxiosError(failure) && !isRefusal(failure);
    if (isLost) unheard = email;
    const isTaken = authErrorCode(failure) === 'email_taken';
    if (unheard !== email || !(isLost || isTaken)) throw failure;
    return await authApi.login({ email, password }).catch(() => {
      throw failure;
    });
  }
}
