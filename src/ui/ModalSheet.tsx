import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useInsets } from '@/device/insets';
import { usePageSize } from '@/device/pageSize';
import { KeyboardAvoidingBody } from './KeyboardAvoidingBody';
import type { Palette } from './palettes';
import { type GivingWay, ScreenWindow } from './ScreenWindow';
import { useThemedStyles } from './theme';
import { useKeyboardUp } from './useKeyboardUp';

type ModalSheetProps = GivingWay & {
  visible: boolean;
  onClose: () => void;
  /** False while the sheet's own action runs: then neither backdrop nor back closes it. */
  dismissible?: boolean;
  sheetStyle?: StyleProp<ViewStyle>;
  /** What a screen reader calls the sheet. */
  label?: string;
  children: ReactNode;
};

/** The base of every sheet: it rises from the bottom over the dimmed app. */
export function ModalSheet({
  visible,
  onClose,
  onGiveWay = onClose,
  dismissible = true,
  sheetStyle,
  label,
  children,
}: ModalSheetProps) {
  const styles = useThemedStyles(makeStyles);
  const { bottom } = useInsets();
  const { width: maxWidth } = usePageSize();
  // The keyboard lies over the phone's own bar, and the sheet ends above both.
  const edge = useKeyboardUp() ? 0 : bottom;
  const dismiss = () => {
    if (dismissible) onClose();
  };
  const giveWay = () => {
    if (dismissible) onGiveWay();
  };
  return (
    <ScreenWindow visible={visible} onClose={dismiss} onGiveWay={giveWay} label={label}>
      <KeyboardAvoidingBody style={styles.window}>
        <Pressable
          // By this name a browser knows that what follows is to rise (device/layers.css).
          testID="sheet-backdrop"
          style={styles.backdrop}
          onPress={dismiss}
          accessible={false}
          tabIndex={-1}
          aria-hidden
        />
        <View style={[styles.room, { maxWidth }]}>
          <View
            style={[
              styles.sheet,
              sheetStyle,
              { paddingBottom: sheetBottomPadding(sheetStyle, edge) },
            ]}
          >
            {children}
          </View>
        </View>
      </KeyboardAvoidingBody>
    </ScreenWindow>
  );
}

/** The sheet's own space at the bottom, but never less than what the phone's edge takes. */
export function sheetBottomPadding(sheetStyle: StyleProp<ViewStyle>, bottomInset: number): number {
  const { paddingBottom, paddingVertical, padding } = StyleSheet.flatten(sheetStyle) ?? {};
  const own = [paddingBottom, paddingVertical, padding].find((value) => typeof value === 'number');
  return Math.max(own ?? 0, bottomInset);
}

const makeStyles = (c: Palette) => ({
  window: { flex: 1, backgroundColor: c.overlay.scrim },
  backdrop: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  // What the keyboard leaves. Next to its padding, a share of the height would count the whole window
  // and push the sheet out at the top.
  room: {
    flex: 1,
    width: '100%',
    alignSelf: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  // Above the keyboard a tall sheet gives way and scrolls inside.
  sheet: { flexShrink: 1 },
});
