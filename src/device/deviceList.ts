import { createStore } from 'zustand/vanilla';
import { appState, onAppState } from './appState';
import { deviceValue } from './deviceValue';

type How = {
  /** Written once the changes rest for so long, or the person turns away; else at once. */
  pauseMs?: number;
  /** Such as `onOwnerGone`. */
  forgetOn: (forget: () => Promise<unknown>) => unknown;
};

/**
 * A list that is used from memory, where it changes at once, and that the device keeps.
 *
 *     const sends = deviceList('chat-unsent.v1', readSend, { forgetOn: onOwnerGone });
 *     sends.change((held) => [...held, send]);
 *     useStore(sends.store);
 *
 * `readItem` checks what the device held, item by item. Changes from before it was read are made on
 * that, too: they neither lose it nor lose to it.
 */
export function deviceList<Item>(
  key: string,
  readItem: (stored: unknown) => Item | null,
  { pauseMs = 0, forgetOn }: How,
) {
  type Change = (held: readonly Item[]) => readonly Item[];
  const device = deviceValue<readonly Item[]>(key, (stored) => {
    const list: unknown = JSON.parse(stored);
    return Array.isArray(list) ? list.map(readItem).filter((one) => one !== null) : null;
  });
  const store = createStore<readonly Item[]>()(() => []);
  /** Null once the device was read: until then a write would wipe what it holds. */
  let early: Change[] | null = [];
  let timer: ReturnType<typeof setTimeout> | undefined;

  const stopTimer = () => {
    clearTimeout(timer);
    timer = undefined;
  };
  const write = () => {
    stopTimer();
    const items = store.getState();
    void (items.length > 0 ? device.write(items) : device.forget());
  };
  const writeWaiting = () => {
    if (timer !== undefined) write();
  };
  // The phone stops the clock of an app behind others, and may end it there.
  onAppState((state) => state !== 'active' && writeWaiting());

  const change = (update: Change) => {
    store.setState(update(store.getState()), true);
    if (early) {
      early.push(update);
      return;
    }
    stopTimer();
    if (pauseMs > 0 && appState() === 'active') timer = setTimeout(write, pauseMs);
    else write();
  };

  forgetOn(() => {
    change(() => []);
    stopTimer();
    return device.forget();
  });

  /** Resolves once the device was read. */
  const read = device.read().then((stored) => {
    const changes = early ?? [];
    early = null;
    store.setState(
      changes.reduce((held, update) => update(held), stored ?? []),
      true,
    );
    if (changes.length > 0) write();
  });

  return { store, change, writeWaiting, read };
}
