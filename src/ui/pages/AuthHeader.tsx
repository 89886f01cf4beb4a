import { Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '../palettes';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { spacing } from '../tokens';
import { BrandWordmark } from './BrandWordmark';

const HEADER_WORDMARK_WIDTH = 170;

/** The brand at the head of the full-screen sign-in and link screens. */
export function AuthHeader({ wordmarkWidth = HEADER_WORDMARK_WIDTH }: { wordmarkWidth?: number }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.header}>
      <BrandWordmark width={wordmarkWidth} />
      <Text style={styles.tagline} maxFontSizeMultiplier={1.3}>
        {t('سوق العمل الحر في العراق', "Iraq's freelance marketplace")}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  header: { alignItems: 'center', marginBottom: spacing[6] },
  tagline: {
    ...text.body(c),
    marginTop: spacing[2],
    textAlign: 'center',
  },
});
