import { Text, View } from 'react-native';
import type { Palette } from '../palettes';
import { ScreenTitle } from '../ScreenTitle';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { spacing } from '../tokens';

interface PageTitleProps {
  title: string;
  subtitle: string;
}

/** What a sign-in form is for, below the brand. */
export function PageTitle({ title, subtitle }: PageTitleProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <ScreenTitle style={styles.title}>{title}</ScreenTitle>
      <Text style={styles.subtitle}>{subtitle}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  title: text.display(c),
  subtitle: { ...text.body(c), marginTop: spacing[1] },
});
