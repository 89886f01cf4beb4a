import { ActivityIndicator, Text, View } from 'react-native';
import { t } from '@/core/words';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { LINK_HIT } from './pressStyles';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { spacing } from './tokens';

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
    <PressLink
      testID={testID && `${testID}-retry`}
      onPress={onRetry}
      hitSlop={spacing[2]}
      accessibilityLabel={`${retryText}.`}
      style={styles.retry}
    >
      <Text style={styles.retryText}>{retryText}</Text>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  footer: { alignItems: 'center', padding: spacing[4] },
  retry: { ...LINK_HIT, alignItems: 'center', paddingHorizontal: spacing[4] },
  retryText: { ...text.label(c), color: c.brand[600], textAlign: 'center' },
});
