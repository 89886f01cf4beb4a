import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { getApiError } from '@/core/api/errors';
import type { AppLocale } from '@/core/records/account';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { elevation, fonts, radii, spacing } from '../tokens';
import { switchLocale } from './localeSwitch';

// Each in its own language, whatever the interface speaks.
const OPTIONS: { locale: AppLocale; label: string }[] = [
  { locale: 'ar', label: 'العربية' },
  { locale: 'en', label: 'English' },
];
const RUNNING_LOCALE: AppLocale = isAr ? 'ar' : 'en';

/** Picks the interface language; the compact form is as wide as its options. */
export function LocaleSwitcher({ compact = false }: { compact?: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const [switching, setSwitching] = useState(false);

  const choose = async (locale: AppLocale) => {
    if (locale === RUNNING_LOCALE || switching) return;
    setSwitching(true);
    try {
      await switchLocale(locale);
    } catch (error) {
      alert({
        title: t('تعذّر تغيير اللغة', 'Could not change language'),
        message: getApiError(error),
      });
    }
    setSwitching(false);
  };

  return (
    <View
      testID="locale-switcher"
      role="radiogroup"
      accessibilityLabel={t('اللغة', 'Language')}
      style={[styles.control, compact && styles.compact]}
    >
      {OPTIONS.map(({ locale, label }) => {
        const selected = locale === RUNNING_LOCALE;
        return (
          <Pressable
            key={locale}
            testID={`locale-${locale}`}
            role="radio"
            accessibilityLabel={label}
            aria-checked={selected}
            aria-disabled={switching}
            disabled={switching}
            onPress={() => void choose(locale)}
            style={({ pressed }) => [
              styles.option,
              compact ? styles.compactOption : styles.sharedOption,
              selected && styles.selectedOption,
              pressed && !selected && styles.pressedOption,
            ]}
          >
            <Text style={[styles.label, selected && styles.selectedLabel]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  control: {
    flexDirection: 'row',
    padding: spacing[1],
    borderRadius: radii.xl,
    backgroundColor: c.neutral[100],
  },
  compact: { alignSelf: 'flex-start' },
  option: {
    minHeight: 44,
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
    alignItems: 'center',
    justifyContent: 'center',
  },
  sharedOption: { flex: 1 },
  compactOption: { minWidth: 84 },
  selectedOption: { backgroundColor: c.neutral[0], ...elevation.sm },
  pressedOption: { opacity: 0.7 },
  label: {
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 14,
    color: c.neutral[600],
    textAlign: 'center',
  },
  selectedLabel: { color: c.brand[600] },
});
