import { getItem, setItem } from '@/device/keyValue';

export type ThemeMode = 'light' | 'dark' | 'system';

const THEME_MODE_KEY = 'nuvel.theme_mode';

export async function getThemePreference(): Promise<ThemeMode | undefined> {
  try {
    const stored = await getItem(THEME_MODE_KEY);
    return stored === 'light' || stored === 'dark' || stored === 'system' ? stored : undefined;
  } catch {
    return undefined;
  }
}

let bootRead: Promise<ThemeMode | undefined> | undefined;

/** Started while the code loads, so that the first frame rarely waits. */
export function preloadThemePreference(): Promise<ThemeMode | undefined> {
  bootRead ??= getThemePreference();
  return bootRead;
}

/** The start-up read, once; later callers read afresh. */
export function takeBootThemePreference(): Promise<ThemeMode | undefined> {
  const read = bootRead ?? getThemePreference();
  bootRead = undefined;
  return read;
}

export async function setThemePreference(mode: ThemeMode): Promise<void> {
  try {
    await setItem(THEME_MODE_KEY, mode);
  } catch {
    // The mode holds for this run all the same.
  }
}
