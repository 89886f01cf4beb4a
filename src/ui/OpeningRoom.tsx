import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, View } from 'react-native';
import { useHeldBack } from './HeldBack';

const OPENING_MS = 280;

type OpeningRoomProps = {
  /** How much room there was for it already. */
  from?: number;
  /** It came with the page, not late. */
  atOnce?: boolean;
  children: ReactNode;
};

/**
 * Something that comes late: what stands below moves aside softly instead of jumping. Room that is
 * still empty, or empty again, opens in the same way for what comes next.
 */
export function OpeningRoom({ from = 0, atOnce = false, children }: OpeningRoomProps) {
  const heldBack = useHeldBack();
  const [height] = useState(() => new Animated.Value(from));
  /** As high as what it holds, whatever that does. */
  const [open, setOpen] = useState(heldBack || atOnce);
  const room = useRef(from);
  const content = useRef<number | null>(null);
  const moving = useRef(false);
  const [moves, setMoves] = useState(0);

  const follow = () => {
    const wanted = content.current;
    if (wanted === null || moving.current) return;
    if (open) {
      if (wanted > 0 || heldBack) return;
      room.current = 0;
      height.setValue(0);
      setOpen(false);
    } else if (Math.abs(wanted - room.current) < 1) {
      if (wanted > 0) setOpen(true);
    } else {
      moving.current = true;
      const opening = { toValue: wanted, duration: OPENING_MS, useNativeDriver: false };
      Animated.timing(height, opening).start(({ finished }) => {
        moving.current = false;
        room.current = wanted;
        // Its content may have changed meanwhile.
        if (finished) setMoves((count) => count + 1);
      });
    }
  };
  const followAgain = useEffectEvent(follow);
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again after each move
  useEffect(() => {
    if (!heldBack) followAgain();
  }, [heldBack, moves]);

  return (
    <Animated.View style={open ? null : [closed, { height }]}>
      <View
        onLayout={({ nativeEvent }) => {
          content.current = nativeEvent.layout.height;
          follow();
        }}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const closed = { overflow: 'hidden' } as const;
