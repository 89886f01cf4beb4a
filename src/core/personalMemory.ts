/**
 * One phone, several people: whatever the app remembers of a person belongs to their session.
 *
 * The session number counts the sessions of this run. It moves when one ends, for whatever reason;
 * signing in leaves it alone, so that what a guest looked at is still there afterwards.
 *
 * - An answer that takes a while: note `sessionNumber()` before asking, and drop the answer when it
 *   has moved since.
 * - A cache or store: register its clean-up with `onSessionEnd` where it is made.
 * - Unsent work, such as a draft: register with `onOwnerGone` instead.
 * - A drawing that must follow: `useSyncExternalStore(onSessionEnd, sessionNumber)`.
 *
 * A module that keeps personal things on the device is also named in `shell/sessionWiring.ts`: one
 * that nobody has used in this run isn't loaded, and would hear of nothing.
 */
type Forget = () => unknown;

let number = 0;
const endListeners = new Set<Forget>();
const ownerListeners = new Set<Forget>();

export function sessionNumber(): number {
  return number;
}

/** Runs at each session's end, before anything is drawn again; the number has moved by then. */
export function onSessionEnd(forget: Forget): () => void {
  return register(endListeners, forget);
}

/**
 * For what outlives a session that died, as its person will be back: runs when they sign out, or
 * when somebody else signs in.
 */
export function onOwnerGone(forget: Forget): () => void {
  return register(ownerListeners, forget);
}

/** Never settles when the session has ended meanwhile: the next person hears nothing of it. */
export function inThisSession<T>(work: Promise<T>): Promise<T> {
  const begunIn = number;
  return new Promise((resolve, reject) => {
    work.then(
      (value) => begunIn === number && resolve(value),
      (failure) => begunIn === number && reject(failure),
    );
  });
}

// ---- For the session alone ----

/** Resolves when the device, too, has forgotten; memory has on return. */
export function forgetSession(): Promise<void> {
  number += 1;
  return tellAll(endListeners);
}

export function forgetUnsentWork(): Promise<void> {
  return tellAll(ownerListeners);
}

function register(listeners: Set<Forget>, forget: Forget): () => void {
  listeners.add(forget);
  return () => {
    listeners.delete(forget);
  };
}

/** One that fails keeps none of the others from forgetting. */
async function tellAll(listeners: Set<Forget>): Promise<void> {
  await Promise.allSettled([...listeners].map(async (forget) => forget()));
}
