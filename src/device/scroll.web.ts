import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { isRtl } from './direction';
import './mouseDrag';

// Under right-to-left a browser counts from the right edge, in negative numbers.

export function sidewaysOffset(event: NativeSyntheticEvent<NativeScrollEvent>): number {
  const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
  return isRtl ? contentOffset.x + contentSize.width - layoutMeasurement.width : contentOffset.x;
}

export function sidewaysTarget(offset: number, contentWidth: number, viewWidth: number): number {
  return isRtl ? offset - (contentWidth - viewWidth) : offset;
}

/** The toolkit's list takes negative offsets for its start and would never draw the later cells. */
export function sidewaysListProps(count: number): { initialNumToRender?: number } {
  return isRtl ? { initialNumToRender: count } : {};
}

export function onListDrag(handler: () => void): { onScrollBeginDrag?: () => void } {
  return { onWheel: handler, onTouchMove: handler } as { onScrollBeginDrag?: () => void };
}

type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

/** The browser's side of the toolkit reports the start and the end of a scroll, and no momentum. */
export function onScrollRest(handler: ScrollHandler): { onScroll: ScrollHandler } {
  return { onScroll: handler };
}
