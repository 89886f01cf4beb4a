import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { LocaleSwitcher } from '@/ui/language/LocaleSwitcher';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { ThemeToggle } from './ThemeToggle';
import { mayLoseCodes } from './twoFactorSetup';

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
      <LocaleSwitcher mayRestart={mayLoseCodes} />
      <Text style={styles.caption}>{t('المظهر', 'Appearance')}</Text>
      <ThemeToggle embedded />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4] },
  heading: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  title: { ...text.item(c), flex: 1 },
  caption: { ...text.note(c), marginTop: spacing[3], marginBottom: spacing[1] },
});
