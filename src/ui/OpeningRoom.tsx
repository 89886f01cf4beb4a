import { type ReactNode, useState } from 'react';
import { Animated, View } from 'react-native';

const OPENING_MS = 280;

/** Something that comes late: what stands below moves aside softly instead of jumping. */
export function OpeningRoom({ children }: { children: ReactNode }) {
  const [height] = useState(() => new Animated.Value(0));
  const [open, setOpen] = useState(false);
  if (open) return children;
  return (
    <Animated.View style={[closed, { height }]}>
      <View
        onLayout={({ nativeEvent }) => {
          Animated.timing(height, {
            toValue: nativeEvent.layout.height,
            duration: OPENING_MS,
            useNativeDriver: false,
          }).start(({ finished }) => finished && setOpen(true));
        }}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const closed = { overflow: 'hidden' } as const;
