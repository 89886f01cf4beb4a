import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { useHeldBack } from './HeldBack';
import { useSlideBelow } from './SlidingBlocks';

type OpeningRoomProps = {
  /** How much room there was for it already. */
  from?: number;
  /** It came with the page, not late. */
  atOnce?: boolean;
  children: ReactNode;
};

/**
 * One of a page's sliding blocks that comes late: what stands below moves aside softly instead of
 * jumping. Room that is still empty, or empty again, opens in the same way for what comes next.
 */
export function OpeningRoom({ from = 0, atOnce = false, children }: OpeningRoomProps) {
  const heldBack = useHeldBack();
  const slideBelow = useSlideBelow();
  /** Null: as high as what it holds, whatever that does. */
  const [room, setRoom] = useState(heldBack || atOnce ? null : from);
  const content = useRef<number | null>(null);

  const follow = () => {
    const wanted = content.current;
    if (wanted === null) return;
    if (room === null) {
      if (wanted === 0 && !heldBack) setRoom(0);
    } else if (wanted !== room) {
      slideBelow(wanted - room);
      setRoom(wanted > 0 ? null : 0);
    } else if (wanted > 0) setRoom(null);
  };
  const followNow = useEffectEvent(follow);
  useEffect(() => {
    if (!heldBack) followNow();
  }, [heldBack]);

  return (
    <View style={room !== null && [closed, { height: room }]}>
      <View
        onLayout={({ nativeEvent }) => {
          content.current = nativeEvent.layout.height;
          follow();
        }}
      >
        {children}
      </View>
    </View>
  );
}

const closed = { overflow: 'hidden' } as const;
