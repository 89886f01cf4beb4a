import { getApiError } from '@/core/api/errors';
import type { AppLocale } from '@/core/records/account';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type Segment, Segments } from '../Segments';
import { type Ask, useSingleRun } from '../useSingleRun';
import { switchLocale } from './localeSwitch';

// Each in its own language, whatever the interface speaks.
const LOCALES: Segment<AppLocale>[] = [
  { value: 'ar', label: 'العربية', testID: 'locale-ar' },
  { value: 'en', label: 'English', testID: 'locale-en' },
];
const RUNNING_LOCALE: AppLocale = isAr ? 'ar' : 'en';

interface LocaleSwitcherProps {
  compact?: boolean;
  /** Asks about what a restart of the app would lose. */
  mayRestart?: Ask;
}

/** Picks the interface language; the compact form is as wide as its options. */
export function LocaleSwitcher({ compact = false, mayRestart }: LocaleSwitcherProps) {
  const [switching, run] = useSingleRun();

  const choose = async (locale: AppLocale) => {
    try {
      await switchLocale(locale);
    } catch (error) {
      alert({
        title: t('تعذّر تغيير اللغة', 'Could not change language'),
        message: getApiError(error),
      });
    }
  };

  return (
    <Segments
      testID="locale-switcher"
      label={t('اللغة', 'Language')}
      segments={LOCALES}
      selected={RUNNING_LOCALE}
      onSelect={(locale) => {
        if (locale !== RUNNING_LOCALE) void run(() => choose(locale), mayRestart);
      }}
      disabled={switching}
      compact={compact}
    />
  );
}
