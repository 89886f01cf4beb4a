import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { Button } from './Button';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

type LoadErrorProps = {
  title?: string;
  message?: string | null;
  onRetry: () => void;
  retryLabel?: string;
  testID?: string;
};

/** Stands in for one section of a page that could not load. */
export function LoadError({
  title = t('تعذّر التحميل', "Couldn't load"),
  message,
  onRetry,
  retryLabel = t('إعادة المحاولة', 'Try again'),
  testID = 'load-error',
}: LoadErrorProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View testID={testID} style={styles.box} {...announcedAlert}>
      <Text style={styles.title}>{title}</Text>
      {message ? <Text style={styles.message}>{message}</Text> : null}
      <View style={styles.retry}>
        <Button
          label={retryLabel}
          variant="secondary"
          size="sm"
          fullWidth={false}
          onPress={onRetry}
          testID={`${testID}-retry`}
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: {
    padding: spacing[4],
    backgroundColor: c.danger[50],
    borderWidth: 1,
    borderColor: c.danger[200],
    borderRadius: radii.md,
  },
  title: { ...text.item(c), color: c.danger[700] },
  message: { ...text.note(c), marginTop: spacing[1] },
  retry: { marginTop: spacing[3], alignItems: 'flex-start' },
});
