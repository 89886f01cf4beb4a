export type OpenWrite<T> = {
  /** "lost": its answer never came, and a fresh load has to tell what became of it. */
  progress: 'sent' | 'lost' | 'done';
  /** What it makes of the value; null as long as nothing of it may be seen. */
  show: ((held: T) => T) | null;
};

/**
 * What was written to one thing since its last answer, in the order of sending: of two writes whose
 * answers cross, the later one still holds.
 */
export function createOpenWrites<T>() {
  let writes: OpenWrite<T>[] = [];

  const isSending = () => writes.some(({ progress }) => progress === 'sent');
  const onTop = (value: T | undefined, shown: OpenWrite<T>[]) =>
    shown.reduce((held, { show }) => (held !== undefined && show ? show(held) : held), value);

  return {
    isSending,
    isEmpty: () => writes.length === 0,
    has: (write: OpenWrite<T>) => writes.includes(write),
    add: (write: OpenWrite<T>) => void writes.push(write),
    remove(write: OpenWrite<T>): void {
      writes = writes.filter((one) => one !== write);
    },
    clear(): void {
      writes = [];
    },

    /** The value with all that may be seen of the writes. */
    seenOn: (value: T | undefined) => onTop(value, writes),

    /** Gives the value with the finished writes, which are open no more; not while others are sent. */
    settleOn(value: T | undefined): T | undefined {
      if (isSending()) return value;
      const done = writes.filter(({ progress }) => progress === 'done');
      writes = writes.filter(({ progress }) => progress !== 'done');
      return onTop(value, done);
    },
  };
}
