import type { ReactNode, RefObject } from 'react';
import { type ScrollView, View } from 'react-native';
import { FormBody } from '@/ui/FormBody';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';

type ListingPageProps = {
  title: string;
  onBack: () => void;
  /** Between the header and the form, and always in sight. */
  strip?: ReactNode;
  scroller?: RefObject<ScrollView | null>;
  /** While the form is on its way it can be read, not changed. */
  locked?: boolean;
  children: ReactNode;
};

/** The page on which a listing is written. */
export function ListingPage({
  title,
  onBack,
  strip,
  scroller,
  locked = false,
  children,
}: ListingPageProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.page}>
      <ScreenHeader title={title} onBack={onBack} />
      {strip}
      <FormBody scroller={scroller} contentStyle={[styles.content, locked && styles.locked]}>
        {children}
      </FormBody>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  page: { flex: 1, backgroundColor: c.neutral[50] },
  content: { padding: PAGE_SIDE, paddingBottom: spacing[10] },
  locked: { pointerEvents: 'none' },
});
