import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { OpeningRoom } from '@/ui/OpeningRoom';
import type { Palette } from '@/ui/palettes';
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
 * that the page stands still while it loads; where that has changed since, the rest moves softly.
 */
export function KeptRoom({ name, known, children }: KeptRoomProps) {
  const [room] = useState(() => roomOf(name));
  const [knownAtOnce] = useState(known);
  if (!known) return <RoomOutline height={room} />;
  return (
    <OpeningRoom from={room} atOnce={knownAtOnce}>
      <View onLayout={({ nativeEvent }) => keepRoom(name, nativeEvent.layout.height)}>
        {children}
      </View>
    </OpeningRoom>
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
