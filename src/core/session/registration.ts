import { type AxiosResponse, isAxiosError } from 'axios';
import { deviceValue } from '@/device/deviceValue';
import { authApi, type Registration } from '../api/authApi';
import { isRefusal } from '../api/errorBody';
import { authErrorCode } from '../api/errors';
import type { TokenGrant, User } from '../records/account';

type Newcomer = Pick<User, 'email' | 'has_password'>;

/**
 * For whom the last call made an account, or may have: the answer can be lost, and its person can
 * have left the form. They are new when they come, perhaps in a later run of the app.
 */
const awaited = deviceValue<Newcomer>('nuvel.awaited_newcomer', JSON.parse);

const isSame = (one: string, other: string) =>
  one.trim().toLowerCase() === other.trim().toLowerCase();

const isLost = (failure: unknown) => isAxiosError(failure) && !isRefusal(failure);

/** Where an answer was lost, what was typed signs in to the account that may have been made. */
export async function registerOnce(registration: Registration): Promise<AxiosResponse<TokenGrant>> {
  const { email, password } = registration;
  const note = () => awaited.write({ email, has_password: true });
  try {
    const answer = await authApi.register(registration);
    await note();
    return answer;
  } catch (failure) {
    if (isLost(failure)) await note();
    else if (authErrorCode(failure) !== 'email_taken') throw failure;
    const tried = await awaited.read();
    if (!tried?.has_password || !isSame(tried.email, email)) throw failure;
    return await authApi.login({ email, password }).catch(() => {
      throw failure;
    });
  }
}

export async function enterWithGoogle(
  idToken: string,
  termsAccepted: boolean,
  email: string,
): Promise<AxiosResponse<TokenGrant>> {
  const note = () => awaited.write({ email, has_password: false });
  try {
    const answer = await authApi.socialLogin('google', idToken, termsAccepted);
    if (answer.data.is_new_user) await note();
    return answer;
  } catch (failure) {
    if (isLost(failure)) await note();
    throw failure;
  }
}

/** True once. Whoever has a password was here before they tried Google, which makes accounts without. */
export async function isAwaitedNewcomer({ email, has_password }: User): Promise<boolean> {
  const tried = await awaited.read();
  if (!tried || !email || !isSame(tried.email, email)) return false;
  void awaited.forget();
  return tried.has_password === has_password;
}
