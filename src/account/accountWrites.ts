import { isRefusal } from '@/core/api/errorBody';
import { onReconnect, useConnectivity } from '@/core/connectivity';
import { sessionNumber } from '@/core/personalMemory';
import { noteOpenEnd } from '@/core/reads/lateOutcome';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { readAccount } from '@/core/session/writeAccount';
import { alert } from '@/device/alerts';

const LOOK_LIMIT_MS = 8000;
const LOOK_AGAIN_MS = 1000;

const account = () => useAuthStore.getState();
const never = () => new Promise<never>(() => {});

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

/** Of a last write that nobody could tell the outcome of: the next word of the account tells it. */
let unsure: Farewell | null = null;

useAuthStore.subscribe(({ user }, { user: before }) => {
  if (user === before || !unsure) return;
  const farewell = unsure;
  unsure = null;
  // Only a session that the server has ended asks to sign in again, a moment later.
  if (!user) queueMicrotask(() => account().authPromptVisible && void leaveWith(farewell));
});
onReconnect(() => unsure && void account().fetchUser());

/**
 * Sends a change after which the server knows this device no more, and signs it out. When the answer
 * is lost, a session that has ended since is the answer.
 */
export async function writeLast<A>(
  send: () => Promise<A>,
  { endsSession = () => true, known, isDone = () => false, farewell }: LastWrite<A>,
): Promise<void> {
  const session = sessionNumber();
  const gotOut = !useConnectivity.getState().offline;
  const wasUnsure = unsure?.title === farewell.title;
  unsure = null;
  try {
    const answer = await send();
    if (!endsSession(answer)) {
      if (session !== sessionNumber()) return never();
      if (known) account().noteUser(known);
      return await account().fetchUser();
    }
  } catch (failure) {
    const fresh = isRefusal(failure) ? null : await freshAccount();
    if (fresh && isDone(fresh)) return;
    if (session === sessionNumber()) {
      if (!isRefusal(failure) && !fresh) {
        unsure = farewell;
        if (gotOut) noteOpenEnd(failure);
      }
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

/** Null when it can't be reached in good time, or when the session has ended. */
async function freshAccount(): Promise<User | null> {
  const limit = Date.now() + LOOK_LIMIT_MS;
  while (account().user && Date.now() < limit) {
    const fresh = await readAccount().catch(() => null);
    if (fresh) return fresh;
    await new Promise((resolve) => setTimeout(resolve, LOOK_AGAIN_MS));
  }
  return null;
}
