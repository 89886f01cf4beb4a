import type { AppLocale } from '@/core/records/account';
import { deviceValue } from '@/device/deviceValue';

const CHOSEN = '1';

export function isAppLocale(value: unknown): value is AppLocale {
  return value === 'ar' || value === 'en';
}

const kept = deviceValue('nuvel.locale', (stored) => (isAppLocale(stored) ? stored : null));
const chosen = deviceValue('nuvel.locale_chosen', String);

export const getLocalePreference = kept.read;

/** A failed write reaches the caller: the language would not hold. */
export async function setLocalePreference(locale: AppLocale): Promise<void> {
  if (!(await kept.write(locale))) throw new Error('locale_not_kept');
}

/** Whether the user has ever picked a language on this device. */
export const hasChosenLocale = async () => (await chosen.read()) === CHOSEN;

/** Should it fail, the account's language may win at the next sign-in. */
export const markLocaleChosen = () => chosen.write(CHOSEN);
