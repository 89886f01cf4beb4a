import { type ReactNode, useRef, useState } from 'react';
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

/** Something that comes late: what stands below moves aside softly instead of jumping. */
export function OpeningRoom({ from = 0, atOnce = false, children }: OpeningRoomProps) {
  const [height] = useState(() => new Animated.Value(from));
  const [open, setOpen] = useState(useHeldBack() || atOnce);
  const begun = useRef(false);
  const begin = (toValue: number) => {
    if (open || begun.current) return;
    begun.current = true;
    if (Math.abs(toValue - from) < 1) setOpen(true);
    else
      Animated.timing(height, { toValue, duration: OPENING_MS, useNativeDriver: false }).start(
        ({ finished }) => finished && setOpen(true),
      );
  };
  return (
    <Animated.View style={open ? null : [closed, { height }]}>
      <View onLayout={({ nativeEvent }) => begin(nativeEvent.layout.height)}>{children}</View>
    </Animated.View>
  );
}

const closed = { overflow: 'hidden' } as const;
