import { inThisSession } from '../personalMemory';
import { writeRead } from '../reads/serverRead';
import type { User } from '../records/account';
import { useAuthStore } from './authStore';

const account = () => useAuthStore.getState();

/** The account as the server has it now, for the look after a lost answer; throws without a line. */
export async function readAccount(): Promise<User> {
  // Noting nothing new makes older loads stale: they may not know of the change.
  account().noteUser({});
  const { user: held } = account();
  await account().fetchUser();
  const { user } = account();
  if (!user || user === held) throw new Error('The account could not be loaded');
  return user;
}

type AccountWrite = {
  /** What the change makes of the account, shown at once; without it the account is awaited. */
  known?: Partial<User>;
  /** Tells by the account whether a change was done whose own answer was lost. */
  isDone: (fresh: User) => boolean;
};

/**
 * Sends one change of the account, and throws when it was not done. Undefined: done, but the answer
 * was lost. When the session ends meanwhile it never settles: the next person hears nothing of it.
 */
export async function writeAccount<A>(
  send: () => Promise<A>,
  { known, isDone }: AccountWrite,
): Promise<A | undefined> {
  const how = { show: (held: User) => held, isDone };
  const { answer } = await writeRead<User, A>('account', { ask: readAccount }, send, how);
  if (known) account().noteUser(known);
  const loaded = account().fetchUser();
  // What the change made is known by the fresh account alone.
  if (!known) await inThisSession(loaded);
  return answer;
}
