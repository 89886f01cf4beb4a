import { getItem, removeItem, setItem } from '@/device/keyValue';
import type { User } from '../records/account';

export const BOOT_USER_KEY = 'nuvel.boot-user.v1';
const BOOT_USER_MAX_AGE_MS = 14 * 24 * 60 * 60 * 1000;
/** How far ahead a record may be dated, as the phone's clock can be set back. */
const CLOCK_SLACK_MS = 5 * 60 * 1000;

type BootUserRecord = { savedAt: number; user: User };

/** The account as it was last seen, to show the app before the network answers; never fails. */
export async function loadBootUser(now: number = Date.now()): Promise<User | null> {
  try {
    const record: Partial<BootUserRecord> | null = JSON.parse((await getItem(BOOT_USER_KEY)) ?? '');
    if (typeof record?.savedAt !== 'number' || !record.user) return null;
    const age = now - record.savedAt;
    if (age > BOOT_USER_MAX_AGE_MS || age < -CLOCK_SLACK_MS) return null;
    const { id, username } = record.user;
    return typeof id === 'string' && typeof username === 'string' ? record.user : null;
  } catch {
    return null;
  }
}

export async function saveBootUser(user: User): Promise<void> {
  const record: BootUserRecord = { savedAt: Date.now(), user };
  await setItem(BOOT_USER_KEY, JSON.stringify(record)).catch(() => undefined);
}

export async function clearBootUser(): Promise<void> {
  await removeItem(BOOT_USER_KEY).catch(() => undefined);
}
