import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useTabVisible } from '@/core/tabPlace';
import { useHeldBack, useHold } from '@/ui/HeldBack';
import type { Palette } from '@/ui/palettes';
import { useSlideBelow } from '@/ui/SlidingBlocks';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { keepRoom, type RoomName, roomOf } from './keptRooms';

type KeptRoomProps = {
  name: RoomName;
  /** Whether it is known what belongs here, if anything does. */
  known: boolean;
  children: ReactNode;
};

/**
 * A block of the page that the server fills. It is as high from the start as it was the last time, so
 * that the page stands still while it loads, but not for long; where that has changed since, the rest
 * moves softly.
 */
export function KeptRoom({ name, known, children }: KeptRoomProps) {
  const [kept] = useState(() => roomOf(name));
  const room = useRef<View>(null);
  const visible = useTabVisible();
  const heldBack = useHeldBack();
  const waits = useHold(known);
  const slideBelow = useSlideBelow();
  /** Null while the page is not drawn. */
  const height = useRef<number | null>(null);

  /** Gives by how much it has grown since the last time. */
  const measure = () => {
    const before = height.current;
    const now = visible && room.current ? room.current.getBoundingClientRect().height : null;
    height.current = now;
    if (now === null) return 0;
    if (known) keepRoom(name, now);
    return before === null ? 0 : now - before;
  };
  // Before the new height is drawn.
  useLayoutEffect(() => {
    const growth = measure();
    if (growth !== 0 && !heldBack) slideBelow(growth);
  });
  return (
    <View ref={room} onLayout={measure}>
      {known ? children : waits && <RoomOutline height={kept} />}
    </View>
  );
}

export function RoomOutline({ height }: { height: number }) {
  const styles = useThemedStyles(makeStyles);
  if (height === 0) return null;
  return (
    <View style={{ height }} aria-hidden importantForAccessibility="no-hide-descendants">
      <View style={styles.outline} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  outline: {
    flex: 1,
    marginHorizontal: PAGE_SIDE,
    marginBottom: spacing[4],
    borderRadius: radii.xl,
    backgroundColor: c.neutral[100],
  },
});
