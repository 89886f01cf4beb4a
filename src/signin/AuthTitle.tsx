import { Text, View } from 'react-native';
import { textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';

interface AuthTitleProps {
  title: string;
  subtitle: string;
}

/** What a sign-in form is for, below the brand. */
export function AuthTitle({ title, subtitle }: AuthTitleProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <Text style={styles.title} role="heading" aria-level={1}>
        {title}
      </Text>
      <Text style={styles.subtitle}>{subtitle}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  title: {
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 24,
    lineHeight: 36,
    color: c.neutral[900],
    textAlign: textStart,
  },
  subtitle: {
    marginTop: spacing[1],
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 15,
    lineHeight: 24,
    color: c.neutral[600],
    textAlign: textStart,
  },
});
