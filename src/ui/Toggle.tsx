import { useEffect, useRef, useState } from 'react';
import { Animated, View } from 'react-native';
import { isAr } from '@/core/words';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';
import { elevation, radii } from './tokens';

const TRACK_WIDTH = 48;
const THUMB_SIZE = 22;
const THUMB_MARGIN = 3;
const SLIDE_MS = 120;
/** Sideways movement is physical: "on" lies at the end of the reading direction. */
const ON_OFFSET = (TRACK_WIDTH - THUMB_SIZE - 2 * THUMB_MARGIN) * (isAr ? -1 : 1);

interface ToggleProps {
  value: boolean;
  onValueChange: (value: boolean) => void;
  accessibilityLabel: string;
  accessibilityHint?: string;
  disabled?: boolean;
  /** Stands out while it is off: the answer that is missing. */
  missing?: boolean;
  testID?: string;
}

/** An on-off switch. */
export function Toggle({
  value,
  onValueChange,
  accessibilityLabel,
  accessibilityHint,
  disabled = false,
  missing = false,
  testID,
}: ToggleProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink
      role="switch"
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      aria-checked={value}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={() => onValueChange(!value)}
      testID={testID}
      style={[styles.target, disabled && styles.disabled]}
    >
      <ToggleTrack value={value} missing={missing} />
    </PressLink>
  );
}

/** Only the drawing, for a row that is the switch itself. */
export function ToggleTrack({ value, missing = false }: { value: boolean; missing?: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const [offset] = useState(() => new Animated.Value(value ? ON_OFFSET : 0));
  const drawn = useRef(value);
  useEffect(() => {
    if (drawn.current === value) return;
    drawn.current = value;
    const slide = Animated.timing(offset, {
      toValue: value ? ON_OFFSET : 0,
      duration: SLIDE_MS,
      useNativeDriver: false,
    });
    slide.start();
    return () => slide.stop();
  }, [offset, value]);

  return (
    <View style={[styles.track, missing && !value && styles.missing, value && styles.on]}>
      <Animated.View style={[styles.thumb, { transform: [{ translateX: offset }] }]} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  target: { minHeight: 44, justifyContent: 'center' },
  disabled: { opacity: 0.6 },
  track: {
    width: TRACK_WIDTH,
    padding: THUMB_MARGIN,
    borderRadius: radii.full,
    backgroundColor: c.neutral[400],
  },
  // An outline: filled it would look as if it were on.
  missing: { borderWidth: 2, borderColor: c.danger[500], padding: THUMB_MARGIN - 2 },
  on: { backgroundColor: c.fill.brand },
  thumb: {
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    borderRadius: radii.full,
    // White in both schemes, as the text on a filled button.
    backgroundColor: c.onFill.text,
    ...elevation.sm,
  },
});
