import { type RefObject, useEffect, useRef, useState } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
  ViewProps,
} from 'react-native';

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

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;
type ScrollHandler = (event: ScrollEvent) => void;

/** Spread onto a paged list to hear where a fling came to rest. */
export function onScrollRest(handler: ScrollHandler): {
  onMomentumScrollEnd?: ScrollHandler;
  onScroll?: ScrollHandler;
} {
  return { onMomentumScrollEnd: handler };
}

const SCROLL_REPORT_MS = 100;

/** In layout points. */
export type ScrollMetrics = { offsetY: number; viewportHeight: number; contentHeight: number };

function scrollMetrics({
  nativeEvent: { contentOffset, layoutMeasurement, contentSize },
}: ScrollEvent): ScrollMetrics {
  return {
    offsetY: contentOffset.y,
    viewportHeight: layoutMeasurement.height,
    contentHeight: contentSize.height,
  };
}

export type OwnScrolling = { onBegin: () => void; onEnd: (metrics: ScrollMetrics) => void };
type ListRef = RefObject<ScrollView | null>;

/**
 * Tells when the person's own scrolling begins and ends, and nothing of the app's. Spread the result
 * onto the list.
 */
export function useOwnScrolling(_list: ListRef, { onBegin, onEnd }: OwnScrolling) {
  const end: ScrollHandler = (event) => onEnd(scrollMetrics(event));
  return {
    onScrollBeginDrag: onBegin,
    onMomentumScrollBegin: onBegin,
    onScrollEndDrag: end,
    onMomentumScrollEnd: end,
  };
}

/** What a reader sees first: the row at the list's upper edge, and how much of it lies above. */
export type ReadersPlace = { topId: string; offsetY: number };

export type Reading = {
  /** Where the list opens; without it, at its end. */
  start: ReadersPlace | null;
  /** The list is to show its end, also when more comes in there. */
  followsEnd: () => boolean;
  /** Hears of each move and of each change in size. */
  onMetrics: (metrics: ScrollMetrics) => void;
};

/**
 * A list whose reader never loses their line: what comes in above pushes nothing away. The list's
 * first child is no row, and may be empty.
 *
 *     const place = useReadersPlace(list, { start, followsEnd, onMetrics });
 *     <ScrollView ref={list} {...place.listProps}>
 *       <View collapsable={false}>{…}</View>
 *       {rows.map((row) => <View key={row.id} {...place.rowProps(row.id)}>{…}</View>)}
 *     </ScrollView>
 */
export function useReadersPlace(list: ListRef, reading: Reading) {
  const latest = useRef(reading);
  useEffect(() => {
    latest.current = reading;
  });
  const [place] = useState(() => {
    const tops = new Map<string, number>();
    const metrics: ScrollMetrics = { offsetY: 0, viewportHeight: 0, contentHeight: 0 };
    let sought = reading.start;

    /** Goes where the list is to be, as far as its content reaches by now. */
    const settle = () => {
      const { viewportHeight, contentHeight } = metrics;
      if (viewportHeight <= 0 || contentHeight <= 0) return;
      if (latest.current.followsEnd()) {
        sought = null;
        list.current?.scrollToEnd({ animated: false });
      } else if (sought && tops.has(sought.topId)) {
        const wanted = (tops.get(sought.topId) ?? 0) + sought.offsetY;
        const furthest = Math.max(0, contentHeight - viewportHeight);
        list.current?.scrollTo({ y: Math.min(wanted, furthest), animated: false });
        if (furthest >= wanted) sought = null;
      }
    };
    const note = (change: Partial<ScrollMetrics>) => {
      Object.assign(metrics, change);
      if (change.offsetY === undefined) settle();
      latest.current.onMetrics({ ...metrics });
    };

    return {
      /** For the end of the person's own scrolling, which a phone doesn't tell as a move. */
      note,
      /** After a change of mind, or of what is drawn: goes where the list is to be, and tells where it is. */
      settle: () => note({}),
      listProps: {
        maintainVisibleContentPosition: { minIndexForVisible: 1 },
        scrollEventThrottle: SCROLL_REPORT_MS,
        onScroll: (event: ScrollEvent) => note(scrollMetrics(event)),
        onContentSizeChange: (_width: number, contentHeight: number) => note({ contentHeight }),
        onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
          note({ viewportHeight: nativeEvent.layout.height }),
      },
      rowProps: (id: string): ViewProps => ({
        collapsable: false,
        onLayout({ nativeEvent }) {
          tops.set(id, nativeEvent.layout.y);
          if (sought?.topId === id) settle();
        },
      }),
      /** The person scrolls: they go where they want. */
      takeOver() {
        sought = null;
      },
      /** `ids`: of the rows that are drawn. */
      read(ids: readonly string[]): ReadersPlace | null {
        if (sought) return sought;
        const edge = metrics.offsetY;
        const topId = ids.findLast((id) => (tops.get(id) ?? Number.POSITIVE_INFINITY) <= edge);
        return topId === undefined ? null : { topId, offsetY: edge - (tops.get(topId) ?? 0) };
      },
    };
  });
  return place;
}
