import type { ReactNode } from 'react';
import { type DimensionValue, View } from 'react-native';
import { ModalSheet } from './ModalSheet';
import type { Palette } from './palettes';
import type { GivingWay } from './ScreenWindow';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

type PanelSheetProps = GivingWay & {
  visible: boolean;
  onClose: () => void;
  /** False while the sheet's own action runs. */
  dismissible?: boolean;
  /** The share of the screen that it takes at most. */
  maxHeight?: DimensionValue;
  minHeight?: DimensionValue;
  label: string;
  children: ReactNode;
};

/** A sheet as a rounded panel with a drag handle. */
export function PanelSheet({ maxHeight = '92%', minHeight, children, ...sheet }: PanelSheetProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <ModalSheet {...sheet} sheetStyle={[styles.panel, { maxHeight, minHeight }]}>
      <View style={styles.handle} />
      {children}
    </ModalSheet>
  );
}

const makeStyles = (c: Palette) => ({
  panel: {
    paddingTop: spacing[2],
    paddingBottom: spacing[4],
    backgroundColor: c.neutral[0],
    borderTopStartRadius: radii.xl,
    borderTopEndRadius: radii.xl,
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginBottom: spacing[3],
    borderRadius: 2,
    backgroundColor: c.neutral[300],
  },
});
