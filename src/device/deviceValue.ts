import { getItem, removeItem, setItem } from './keyValue';

/**
 * Something small that the device keeps under a key of its own: a choice, a date, a record.
 *
 *     const mode = deviceValue('nuvel.active_mode', parseMode, onOwnerGone);
 *
 * Texts are stored as they are, all else as JSON. What can't be read, or `parse` throws at, isn't
 * there. Nothing here fails; `write` answers whether the device has taken the value. `forgetOn`, such
 * as `onSessionEnd`, says when it goes by itself.
 */
export function deviceValue<T>(
  key: string,
  parse: (stored: string) => T | null,
  forgetOn?: (forget: () => Promise<boolean>) => unknown,
) {
  const done = (work: Promise<void>) =>
    work.then(
      () => true,
      () => false,
    );
  const forget = () => done(removeItem(key));
  forgetOn?.(forget);
  return {
    async read(): Promise<T | null> {
      try {
        const stored = await getItem(key);
        return stored === null ? null : parse(stored);
      } catch {
        return null;
      }
    },
    write: (value: T) =>
      done(setItem(key, typeof value === 'string' ? value : JSON.stringify(value))),
    forget,
  };
}
