import { Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { type Segment, Segments } from '@/ui/Segments';
import { text } from '@/ui/text';
import { useTheme, useThemedStyles } from '@/ui/theme';
import type { ThemeMode } from '@/ui/themePreference';
import { PAGE_SIDE, spacing } from '@/ui/tokens';

const THEMES: Segment<ThemeMode>[] = [
  { value: 'system', label: t('تلقائي', 'System') },
  { value: 'light', label: t('فاتح', 'Light') },
  { value: 'dark', label: t('داكن', 'Dark') },
];

/** Picks the colours; `embedded` in a card that gives the margins. */
export function ThemeToggle({ embedded = false }: { embedded?: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const { mode, scheme, setMode } = useTheme();
  const current = scheme === 'dark' ? t('داكن', 'dark') : t('فاتح', 'light');
  return (
    <View style={!embedded && styles.alone}>
      <Segments
        label={t('المظهر', 'Appearance')}
        segments={THEMES}
        selected={mode}
        onSelect={setMode}
        testID="theme-toggle"
      />
      <Text style={styles.line}>
        {mode === 'system'
          ? t(`يتبع جهازك (حالياً ${current}).`, `Follows your device (currently ${current}).`)
          : t('يُطبَّق فوراً ولا حاجة لإعادة التشغيل.', 'Applies instantly. No restart needed.')}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  alone: { marginHorizontal: PAGE_SIDE, marginVertical: spacing[3] },
  line: { ...text.note(c), marginTop: spacing[2] },
});
