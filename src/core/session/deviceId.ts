import { getSecureItem, setSecureItem } from './tokenStore';

const DEVICE_ID_KEY = 'nuvel.device_id';

let running: Promise<string> | null = null;
// An id that could not be stored still serves until the app ends.
let made: string | null = null;
let stored = false;

/** The installation's identity for push tokens and sign-outs; never fails. */
export function getOrCreateDeviceId(): Promise<string> {
  running ??= readOrMake().finally(() => {
    running = null;
  });
  return running;
}

async function readOrMake(): Promise<string> {
  if (!made) {
    const kept = await getSecureItem(DEVICE_ID_KEY).catch(() => null);
    if (kept) return kept;
    made = newDeviceId();
  }
  if (!stored) {
    stored = await setSecureItem(DEVICE_ID_KEY, made).then(
      () => true,
      () => false,
    );
  }
  return made;
}

/** Form of a random UUID; it has to be unlikely to repeat, not hard to guess. */
function newDeviceId(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.floor(Math.random() * 16);
    return (place === 'x' ? digit : 8 + (digit % 4)).toString(16);
  });
}
