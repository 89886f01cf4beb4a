import { useEffect, useRef } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import type { Palette } from '../palettes';
import { TextLink } from '../TextLink';
import { tell } from '../tellDone';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { PAGE_SIDE, spacing } from '../tokens';

type OutdatedStripProps = { message: string; refreshing: boolean; onRetry: () => void };

/** Above a list that could not be asked for anew. */
export function OutdatedStrip({ message, refreshing, onRetry }: OutdatedStripProps) {
  const wasRefreshing = useRef(false);
  // The words stay as they are when another try fails.
  useEffect(() => {
    if (wasRefreshing.current && !refreshing) tell(message);
    wasRefreshing.current = refreshing;
  }, [refreshing, message]);
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.strip} {...announcedAlert}>
      <Text style={styles.text}>{message}</Text>
      <TextLink role="button" onPress={onRetry}>
        {t('إعادة المحاولة', 'Try again')}
      </TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingHorizontal: PAGE_SIDE,
    backgroundColor: c.warning[50],
  },
  text: { ...text.note(c), flex: 1, paddingVertical: spacing[2], color: c.warning[700] },
});
