import { deviceValue } from '@/device/deviceValue';

export type ThemeMode = 'light' | 'dark' | 'system';

const kept = deviceValue('nuvel.theme_mode', (stored) =>
  stored === 'light' || stored === 'dark' || stored === 'system' ? stored : null,
);

let bootRead: Promise<ThemeMode | null> | undefined;

/** Started while the code loads, so that the first frame rarely waits. */
export function preloadThemePreference(): void {
  bootRead ??= kept.read();
}

/** The start-up read, once; later callers read afresh. */
export function takeBootThemePreference(): Promise<ThemeMode | null> {
  const read = bootRead ?? kept.read();
  bootRead = undefined;
  return read;
}

export const setThemePreference = (mode: ThemeMode) => kept.write(mode);
