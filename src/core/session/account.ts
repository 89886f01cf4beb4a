import { deviceValue } from '@/device/deviceValue';
import { authApi } from '../api/authApi';
import { errorAnswer } from '../api/errorBody';
import type { User } from '../records/account';

export const BOOT_USER_KEY = 'nuvel.boot-user.v1';
const BOOT_USER_MAX_AGE_MS = 14 * 24 * 60 * 60 * 1000;
/** How far ahead a record may be dated, as the phone's clock can be set back. */
const CLOCK_SLACK_MS = 5 * 60 * 1000;

type BootUserRecord = { savedAt: number; user: User };

const bootUser = deviceValue<Partial<BootUserRecord>>(BOOT_USER_KEY, JSON.parse);

/** The account behind the stored tokens. */
export async function loadAccount(): Promise<User> {
  const { data: user } = await authApi.getMe();
  // Such as a hotel's sign-in page with status 200.
  if (typeof user?.id !== 'string' || !user.id) throw new Error('unusable_account_answer');
  return user;
}

/** Whether a failure says that the session is over; trouble on the way to the server does not. */
export function isDefinitiveAuthFailure(failure: unknown): boolean {
  if (failure instanceof Error && failure.message === 'no_refresh_token') return true;
  const status = errorAnswer(failure)?.status;
  return status === 401 || status === 403;
}

/** The account as it was last loaded, to show the app before the network answers; never fails. */
export async function loadBootUser(now: number = Date.now()): Promise<User | null> {
  const record = await bootUser.read();
  if (typeof record?.savedAt !== 'number' || !record.user) return null;
  const age = now - record.savedAt;
  if (age > BOOT_USER_MAX_AGE_MS || age < -CLOCK_SLACK_MS) return null;
  const { id, username } = record.user;
  return typeof id === 'string' && typeof username === 'string' ? record.user : null;
}

export const saveBootUser = (user: User) => bootUser.write({ savedAt: Date.now(), user });
export const clearBootUser = bootUser.forget;
