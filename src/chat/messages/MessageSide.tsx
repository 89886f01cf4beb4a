import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { isAr } from '@/core/words';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';

type MessageSideProps = {
  isOwn: boolean;
  /** Stands between the message and the middle of the screen. */
  beside?: ReactNode;
  children: ReactNode;
};

/** A row of the conversation: own messages at the right edge, the others' at the left, in both languages. */
export function MessageSide({ isOwn, beside, children }: MessageSideProps) {
  return (
    <View style={[row, { justifyContent: isOwn ? 'flex-end' : 'flex-start' }]}>
      {beside}
      {children}
    </View>
  );
}

const row: ViewStyle = {
  // From the left to the right, whatever the interface's direction.
  flexDirection: isAr ? 'row-reverse' : 'row',
  alignItems: 'center',
  paddingHorizontal: PAGE_SIDE,
  paddingVertical: spacing[1],
};

/** Round but for the bottom corner on the writer's side. */
export function bubbleCorners(isOwn: boolean): ViewStyle {
  const outer = isOwn === isAr ? 'borderBottomStartRadius' : 'borderBottomEndRadius';
  return { borderRadius: radii['2xl'], [outer]: radii.sm };
}
