import type { ReactNode, RefObject } from 'react';
import type { ScrollView } from 'react-native';
import { useInsets } from '@/device/insets';
import { FormBody } from '../FormBody';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { PAGE_SIDE, spacing } from '../tokens';

interface FormPageProps {
  /** Controls above the brand. */
  topBar?: ReactNode;
  scroller?: RefObject<ScrollView | null>;
  children: ReactNode;
}

/** The scrolling body of a full-screen sign-in form; the field being typed in stays in view. */
export function FormPage({ topBar, scroller, children }: FormPageProps) {
  const styles = useThemedStyles(makeStyles);
  const { top, bottom } = useInsets();
  return (
    <FormBody
      scroller={scroller}
      // What scrolls away ends below the phone's clock.
      style={[styles.screen, { paddingTop: top }]}
      contentStyle={[
        styles.content,
        { paddingTop: spacing[topBar ? 3 : 10], paddingBottom: bottom + spacing[6] },
      ]}
    >
      {topBar}
      {children}
    </FormBody>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { backgroundColor: c.neutral[0] },
  content: { flexGrow: 1, paddingHorizontal: PAGE_SIDE },
});
