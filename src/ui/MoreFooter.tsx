import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from './palettes';
import { LINK_HIT, PRESSED_FX } from './pressStyles';
import { useColors, useThemedStyles } from './theme';
import { spacing, typeface } from './tokens';

type MoreFooterProps = {
  loading: boolean;
  failed: boolean;
  onRetry: () => void;
  retryText?: string;
  testID?: string;
};

/** The foot of a paged list while its next page comes, or did not. */
export function MoreFooter({
  loading,
  failed,
  onRetry,
  retryText = t('تعذّر تحميل المزيد. حاول مرة أخرى', "Couldn't load more. Try again"),
  testID,
}: MoreFooterProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  if (loading) {
    return (
      <View style={styles.footer}>
        <ActivityIndicator
          size="small"
          color={colors.brand[600]}
          accessibilityLabel={t('جارٍ تحميل المزيد', 'Loading more')}
          testID={testID && `${testID}-spinner`}
        />
      </View>
    );
  }
  if (!failed) return null;
  return (
    <Pressable
      testID={testID && `${testID}-retry`}
      onPress={onRetry}
      hitSlop={spacing[2]}
      role="button"
      accessibilityLabel={`${retryText}.`}
      style={({ pressed }) => [styles.retry, pressed && PRESSED_FX]}
    >
      <Text style={styles.retryText}>{retryText}</Text>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  footer: { alignItems: 'center', padding: spacing[4] },
  retry: { ...LINK_HIT, alignItems: 'center', paddingHorizontal: spacing[4] },
  retryText: { ...typeface.medium(14), color: c.brand[600], textAlign: 'center' },
});
