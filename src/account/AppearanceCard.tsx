import { Text, View } from 'react-native';
import { t, textStart } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { LocaleSwitcher } from '@/ui/language/LocaleSwitcher';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { ThemeToggle } from './ThemeToggle';

export function AppearanceCard() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      <View style={styles.heading}>
        <View aria-hidden>
          <Icon name="globe" size={20} />
        </View>
        <Text style={styles.title} role="heading" aria-level={2}>
          {t('اللغة والمظهر', 'Language & appearance')}
        </Text>
      </View>
      <Text style={styles.caption}>{t('اللغة', 'Language')}</Text>
      <LocaleSwitcher />
      <Text style={styles.caption}>{t('المظهر', 'Appearance')}</Text>
      <ThemeToggle embedded />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    padding: spacing[4],
    borderRadius: radii['2xl'],
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  title: {
    flex: 1,
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 15,
    lineHeight: 24,
    color: c.neutral[900],
    textAlign: textStart,
  },
  caption: {
    marginTop: spacing[3],
    marginBottom: spacing[1],
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 13,
    lineHeight: 21,
    color: c.neutral[600],
    textAlign: textStart,
  },
});
