import type { AppLocale } from '@/core/records/account';
import { getItem, setItem } from '@/device/keyValue';

const LOCALE_KEY = 'nuvel.locale';
const LOCALE_CHOSEN_KEY = 'nuvel.locale_chosen';
const CHOSEN = '1';

export function isAppLocale(value: unknown): value is AppLocale {
  return value === 'ar' || value === 'en';
}

export async function getLocalePreference(): Promise<AppLocale | null> {
  try {
    const stored = await getItem(LOCALE_KEY);
    return isAppLocale(stored) ? stored : null;
  } catch {
    return null;
  }
}

/** A failed write reaches the caller: the language would not hold. */
export async function setLocalePreference(locale: AppLocale): Promise<void> {
  await setItem(LOCALE_KEY, locale);
}

/** Whether the user has ever picked a language on this device. */
export async function hasChosenLocale(): Promise<boolean> {
  try {
    return (await getItem(LOCALE_CHOSEN_KEY)) === CHOSEN;
  } catch {
    return false;
  }
}

export async function markLocaleChosen(): Promise<void> {
  try {
    await setItem(LOCALE_CHOSEN_KEY, CHOSEN);
  } catch {
    // The account's language may then win at the next sign-in.
  }
}
