import { Text, View } from 'react-native';
import { textStart } from '@/core/words';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { spacing, typeface } from '../tokens';

interface PageTitleProps {
  title: string;
  subtitle: string;
}

/** What a sign-in form is for, below the brand. */
export function PageTitle({ title, subtitle }: PageTitleProps) {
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
  title: { ...typeface.semiBold(24, 36), color: c.neutral[900], textAlign: textStart },
  subtitle: {
    marginTop: spacing[1],
    ...typeface.regular(15),
    color: c.neutral[600],
    textAlign: textStart,
  },
});
