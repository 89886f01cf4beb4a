import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** How far a sideways list is scrolled, counted from the physical left in both languages. */
export function sidewaysOffset(event: NativeSyntheticEvent<NativeScrollEvent>): number {
  return event.nativeEvent.contentOffset.x;
}

/** The `x` to scroll to for an offset that is counted from the physical left. */
export function sidewaysTarget(offset: number, _contentWidth: number, _viewWidth: number): number {
  return offset;
}

/** Spread onto a sideways FlatList of `count` items. */
export function sidewaysListProps(_count: number): { initialNumToRender?: number } {
  return {};
}

/** Spread onto a list to hear that a finger (in the browser also a wheel) starts to move it. */
export function onListDrag(handler: () => void): { onScrollBeginDrag?: () => void } {
  return { onScrollBeginDrag: handler };
}

type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

/** Spread onto a paged list to hear where a fling came to rest. */
export function onScrollRest(handler: ScrollHandler): {
  onMomentumScrollEnd?: ScrollHandler;
  onScroll?: ScrollHandler;
} {
  return { onMomentumScrollEnd: handler };
}
