import { Text, View } from 'react-native';
import { announcedAlert } from '@/device/announced';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

/** What went wrong with an action, beside what was typed or is still shown. */
export function ErrorNote({ message }: { message: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.box} {...announcedAlert}>
      <Text style={styles.text}>{message}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: {
    paddingVertical: spacing[3],
    paddingHorizontal: spacing[4],
    backgroundColor: c.danger[50],
    borderWidth: 1,
    borderColor: c.danger[200],
    borderRadius: radii.md,
  },
  text: { ...text.body(c), color: c.danger[700] },
});
