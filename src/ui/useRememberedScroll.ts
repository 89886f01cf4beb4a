import { useContext, useRef } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';
import type { PushedScreen } from '@/core/pushedScreens';
import { StackEntryContext } from '@/core/tabPlace';
import { type Scroller, scrollDownTo } from './placeInScroller';
import { useRevealFocusedField } from './revealFocusedField';

const SCROLL_REPORT_MS = 64;

/** For as long as the app runs. */
const offsets = new Map<string, number>();

/** Brings a page that is built anew back to where it was left: spread onto its scroll view. */
export function useRememberedScroll(key: string) {
  return useKeptOffset(offsets.get(key), (y) => offsets.set(key, y));
}

const stackOffsets = new WeakMap<PushedScreen, { list: string; y: number }>();

/**
 * The same for a page that was opened from others: far below them, or while the person signed in or
 * paid, it is taken down. Opened once more it begins at its top. Lists that take turns on a page have
 * names.
 */
export function useStackScroll<View extends Scroller = ScrollView>(list = '') {
  const entry = useContext(StackEntryContext);
  const left = entry ? stackOffsets.get(entry) : undefined;
  return useKeptOffset<View>(left?.list === list ? left.y : 0, (y) => {
    if (entry) stackOffsets.set(entry, { list, y });
  });
}

/** The same with fields on the page: the one being typed in stays in view. */
export function useFieldsScroll<View extends Scroller = ScrollView>(fieldMargin?: number) {
  const place = useStackScroll<View>();
  const reveal = useRevealFocusedField(place.ref, fieldMargin);
  return {
    ...place,
    ...reveal,
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      place.onScroll(event);
      reveal.onScroll(event);
    },
    onLayout(event: LayoutChangeEvent) {
      place.onLayout(event);
      reveal.onLayout(event);
    },
  };
}

function useKeptOffset<View extends Scroller = ScrollView>(
  kept: number | undefined,
  keep: (y: number) => void,
) {
  const ref = useRef<View>(null);
  const viewportHeight = useRef(0);
  const contentHeight = useRef(0);
  /** Where the page is still to go; 0 once it is there, or once the person has taken over. */
  const target = useRef(kept ?? 0);

  // Rows that load later make the page long enough only on a later try.
  const approach = () => {
    if (target.current <= 0 || contentHeight.current <= 0 || viewportHeight.current <= 0) return;
    const y = target.current;
    if (contentHeight.current - viewportHeight.current >= y) target.current = 0;
    scrollDownTo(ref.current, y, false);
  };

  return {
    ref,
    scrollEventThrottle: SCROLL_REPORT_MS,
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      keep(Math.max(0, event.nativeEvent.contentOffset.y));
    },
    onScrollBeginDrag() {
      target.current = 0;
    },
    onLayout(event: LayoutChangeEvent) {
      viewportHeight.current = event.nativeEvent.layout.height;
      approach();
    },
    onContentSizeChange(_width: number, height: number) {
      contentHeight.current = height;
      approach();
    },
  };
}
