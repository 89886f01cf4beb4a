import { usersApi } from '@/core/api/usersApi';
import type { AppLocale } from '@/core/records/account';
import { deviceValue } from '@/device/deviceValue';
import { isRtl, setNextDirection } from '@/device/direction';
import {
  getLocalePreference,
  hasChosenLocale,
  isAppLocale,
  markLocaleChosen,
  setLocalePreference,
} from './localePreference';

/** The language last sent to this account or taken from it. */
const synced = (userId: string) => deviceValue(`nuvel.locale_synced:${userId}`, String);

export async function readUiLocale(): Promise<AppLocale> {
  return (await getLocalePreference()) ?? (isRtl ? 'ar' : 'en');
}

export async function saveLocaleChoiceLocally(locale: AppLocale): Promise<void> {
  await Promise.all([setLocalePreference(locale), markLocaleChosen()]);
}

async function sendLocale(locale: AppLocale, userId: string): Promise<void> {
  await usersApi.updateLocale(locale);
  await synced(userId).write(locale);
}

/** A failure is made good by the next sync. */
export async function pushLocaleToServer(locale: AppLocale, userId?: string): Promise<void> {
  if (!userId) return;
  await sendLocale(locale, userId).catch(() => {});
}

/**
 * After a sign-in: a language chosen on this device goes to the account; otherwise the account's
 * language is taken over and shows from the next start.
 */
export async function syncLocaleToServer(userId?: string, accountLocale?: unknown): Promise<void> {
  if (!userId) return;
  try {
    if (await hasChosenLocale()) {
      const locale = await readUiLocale();
      if ((await synced(userId).read()) !== locale) await sendLocale(locale, userId);
    } else if (isAppLocale(accountLocale)) {
      await adoptAccountLocale(accountLocale, userId);
    }
  } catch {
    // The next sign-in or start tries again.
  }
}

async function adoptAccountLocale(locale: AppLocale, userId: string): Promise<void> {
  if ((await getLocalePreference()) !== locale) {
    await setLocalePreference(locale);
    if (isRtl !== (locale === 'ar')) setNextDirection(locale === 'ar');
  }
  await synced(userId).write(locale);
}
