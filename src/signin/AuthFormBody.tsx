import { type ReactNode, useRef } from 'react';
import { ScrollView } from 'react-native';
import { useInsets } from '@/device/insets';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import type { Palette } from '@/ui/palettes';
import { useRevealFocusedField } from '@/ui/revealFocusedField';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

interface AuthFormBodyProps {
  /** Controls above the brand. */
  topBar?: ReactNode;
  children: ReactNode;
}

/** The scrolling body of a full-screen sign-in form; the field being typed in stays in view. */
export function AuthFormBody({ topBar, children }: AuthFormBodyProps) {
  const styles = useThemedStyles(makeStyles);
  const { top, bottom } = useInsets();
  const scroller = useRef<ScrollView>(null);
  const reveal = useRevealFocusedField(scroller, (y) => scroller.current?.scrollTo({ y }));
  return (
    <KeyboardAvoidingBody style={styles.screen}>
      <ScrollView
        ref={scroller}
        {...reveal}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          { paddingTop: top + spacing[topBar ? 3 : 10], paddingBottom: bottom + spacing[6] },
        ]}
      >
        {topBar}
        {children}
      </ScrollView>
    </KeyboardAvoidingBody>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[0] },
  content: { flexGrow: 1, paddingHorizontal: spacing[5] },
});
