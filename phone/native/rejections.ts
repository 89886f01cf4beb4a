// Promises of the app that nobody catches. Node tells only the process of them, where a test runner
// would take them for its own and end: each goes to the phone whose world made it.

type Listener = NodeJS.UnhandledRejectionListener;

/** By the world's `Promise.prototype`. */
const worlds = new Map<object, (reason: unknown) => void>();
let others: Listener[] = [];

const listen: Listener = (reason, promise) => {
  for (let at: object | null = promise; at; at = Object.getPrototypeOf(at)) {
    const hear = worlds.get(at);
    if (hear) return hear(reason);
  }
  // As Node does where nobody listens.
  if (!others.length) throw reason;
  for (const other of others) other.call(process, reason, promise);
};

/** Returns what ends it; the process is then as it was. */
export function hearRejections(
  world: Pick<typeof globalThis, 'Promise'>,
  hear: (reason: unknown) => void,
): () => void {
  const { prototype } = world.Promise;
  worlds.set(prototype, hear);
  if (worlds.size === 1) {
    others = process.rawListeners('unhandledRejection') as Listener[];
    process.removeAllListeners('unhandledRejection');
    process.on('unhandledRejection', listen);
  }
  const end = () => {
    worlds.delete(prototype);
    if (worlds.size) return;
    process.off('unhandledRejection', listen);
    for (const other of others) process.on('unhandledRejection', other);
  };
  // Node tells of the last ones only after the current work.
  return () => void setImmediate(end);
}
