import { isRefusal } from '@/core/api/errorBody';
import { sessionNumber } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { alert } from '@/device/alerts';

/** Longest wait for word of a change whose answer was lost. */
const LOST_ANSWER_LIMIT_MS = 8000;
const ASK_AGAIN_MS = 1000;

const account = () => useAuthStore.getState();
const never = () => new Promise<never>(() => {});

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
  const session = sessionNumber();
  let answer: A | undefined;
  try {
    answer = await send();
  } catch (failure) {
    if (session !== sessionNumber()) return never();
    const fresh = isRefusal(failure) ? null : await freshAccount();
    if (session !== sessionNumber()) return never();
    if (!fresh || !isDone(fresh)) throw failure;
    return undefined;
  }
  if (session !== sessionNumber()) return never();
  if (known) account().noteUser(known);
  const loaded = account().fetchUser();
  // What the change made is known by the fresh account alone.
  if (!known) await loaded;
  return session === sessionNumber() ? answer : never();
}

type LastWrite<A> = {
  /** Whether this answer means that the account is closed to this device. */
  endsSession?: (answer: A) => boolean;
  /** As for `writeAccount`, when the session goes on. */
  known?: Partial<User>;
  isDone?: (fresh: User) => boolean;
  farewell: Farewell;
};

/** What the person reads once they are out. */
type Farewell = { title: string; message: string };

/** A last write that nobody could tell the outcome of. */
let unsure: { session: number; title: string } | null = null;

/**
 * Sends a change after which the server knows this device no more, and signs it out. When the answer
 * is lost, a session that has ended since is the answer.
 */
export async function writeLast<A>(
  send: () => Promise<A>,
  { endsSession = () => true, known, isDone = () => false, farewell }: LastWrite<A>,
): Promise<void> {
  const session = sessionNumber();
  try {
    const answer = await send();
    if (!endsSession(answer)) {
      if (session !== sessionNumber()) return never();
      if (known) account().noteUser(known);
      return await account().fetchUser();
    }
  } catch (failure) {
    const wasUnsure = unsure?.session === session && unsure.title === farewell.title;
    const fresh = isRefusal(failure) ? null : await freshAccount();
    if (fresh && isDone(fresh)) return;
    if (session === sessionNumber()) {
      unsure = isRefusal(failure) || fresh ? null : { session, title: farewell.title };
      throw failure;
    }
    // Ended by the server, and not by the person.
    const wasEnded = !account().user && account().authPromptVisible;
    if (!wasEnded || (isRefusal(failure) && !wasUnsure)) return never();
  }
  // Somebody has signed in since.
  if (account().user && session !== sessionNumber()) return;
  await leaveWith(farewell);
}

/** Leaves nothing of a person on this device whom the server knows no more. */
export async function leaveWith(farewell: Farewell): Promise<void> {
  const { logout, dismissSignIn } = account();
  await logout().catch(() => undefined);
  dismissSignIn();
  alert(farewell);
}

/** The account as the server has it; null when it can't be reached, or when the session has ended. */
async function freshAccount(): Promise<User | null> {
  const limit = Date.now() + LOST_ANSWER_LIMIT_MS;
  // Noting nothing new makes older loads stale: they may not know of the change.
  account().noteUser({});
  const { user: held } = account();
  while (account().user) {
    await account().fetchUser();
    const { user } = account();
    if (user !== held) return user;
    if (Date.now() > limit) return null;
    await new Promise((resolve) => setTimeout(resolve, ASK_AGAIN_MS));
  }
  return null;
}
