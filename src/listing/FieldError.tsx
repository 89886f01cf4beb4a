import { Text } from 'react-native';
import { announcedAlert } from '@/device/announced';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

/** What is wrong with choices or pictures, below them; text fields say it themselves. */
export function FieldError({ message }: { message: string | null | undefined }) {
  const styles = useThemedStyles(makeStyles);
  if (!message) return null;
  return (
    <Text style={styles.message} {...announcedAlert}>
      {message}
    </Text>
  );
}

const makeStyles = (c: Palette) => ({
  message: { ...text.note(c), color: c.danger[700], marginTop: spacing[2] },
});
