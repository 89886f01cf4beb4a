import { Linking } from 'react-native';
import { getItem, removeItem, setItem } from './keyValue';

/** The link that the next start must not open again, and when it was noted. */
const FORGOTTEN_LINK_KEY = 'nuvel.forgotten_start_link';
/** A note older than this belongs to a restart that never happened. */
const FORGOTTEN_LINK_MAX_AGE_MS = 60000;

let firstRead: Promise<string | null> | null = null;

async function readStartLink(): Promise<string | null> {
  try {
    const [url, note] = await Promise.all([
      Linking.getInitialURL(),
      getItem(FORGOTTEN_LINK_KEY).catch(() => null),
    ]);
    if (note === null) return url;
    await removeItem(FORGOTTEN_LINK_KEY);
    const forgotten = JSON.parse(note) as { url?: unknown; at?: unknown };
    const isFresh = Math.abs(Date.now() - Number(forgotten.at)) < FORGOTTEN_LINK_MAX_AGE_MS;
    return isFresh && forgotten.url === url ? null : url;
  } catch {
    return null;
  }
}

/** The link that started the app, or null. Never fails. */
export function startLink(): Promise<string | null> {
  firstRead ??= readStartLink();
  return firstRead;
}

/** Links that arrive while the app runs; gives the remover. */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

/**
 * Before a restart that the app starts itself: the phone goes on naming the link that once started
 * the app, and it would open again. Never fails.
 */
export async function forgetStartLink(): Promise<void> {
  try {
    const url = await Linking.getInitialURL();
    if (url) await setItem(FORGOTTEN_LINK_KEY, JSON.stringify({ url, at: Date.now() }));
  } catch {
    // The link then opens once more, which harms nobody.
  }
}
