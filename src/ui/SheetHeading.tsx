import { Text, View } from 'react-native';
import { textStart } from '@/core/words';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';
import { typeface } from './tokens';

type SheetHeadingProps = {
  title: string;
  /** What it means, or whom it is about. */
  text: string;
  /** Cuts both, where names may be of any length. */
  oneLine?: boolean;
};

export function SheetHeading({ title, text, oneLine = false }: SheetHeadingProps) {
  const styles = useThemedStyles(makeStyles);
  const numberOfLines = oneLine ? 1 : undefined;
  return (
    <View>
      <Text style={styles.title} role="heading" numberOfLines={numberOfLines}>
        {title}
      </Text>
      <Text style={styles.text} numberOfLines={numberOfLines}>
        {text}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  title: { ...typeface.semiBold(18), color: c.neutral[900], textAlign: textStart },
  text: { ...typeface.regular(14), color: c.neutral[600], textAlign: textStart },
});
