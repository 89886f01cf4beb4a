import { useRef } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';

const SCROLL_REPORT_MS = 64;

/** For as long as the app runs. */
const offsets = new Map<string, number>();

/** Brings a page that is built anew back to where it was left: spread onto its scroll view. */
export function useRememberedScroll(key: string) {
  const ref = useRef<ScrollView>(null);
  const viewportHeight = useRef(0);
  const contentHeight = useRef(0);
  /** Where the page is still to go; 0 once it is there, or once the person has taken over. */
  const target = useRef(offsets.get(key) ?? 0);

  // Rows that load later make the page long enough only on a later try.
  const approach = () => {
    if (target.current <= 0 || contentHeight.current <= 0 || viewportHeight.current <= 0) return;
    const y = target.current;
    if (contentHeight.current - viewportHeight.current >= y) target.current = 0;
    ref.current?.scrollTo({ y, animated: false });
  };

  return {
    ref,
    scrollEventThrottle: SCROLL_REPORT_MS,
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      offsets.set(key, Math.max(0, event.nativeEvent.contentOffset.y));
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
