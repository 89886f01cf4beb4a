import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView, ViewProps } from 'react-native';
import { isRtl } from './direction';
import type { OwnScrolling, ReadersPlace, Reading, ScrollMetrics } from './scroll';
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

type ListRef = RefObject<ScrollView | null>;

const scrollerOf = (list: ListRef) => list.current?.getScrollableNode() as HTMLElement | undefined;

const metricsOf = (scroller: HTMLElement): ScrollMetrics => ({
  offsetY: scroller.scrollTop,
  viewportHeight: scroller.clientHeight,
  contentHeight: scroller.scrollHeight,
});

/** A scroll that hasn't moved for so long is over. */
const REST_MS = 150;
const SCROLL_KEYS = ['ArrowUp', 'ArrowDown', 'PageUp', 'PageDown', 'Home', 'End', ' '];

/** By finger, wheel, key or scroll bar. */
export function useOwnScrolling(list: ListRef, handlers: OwnScrolling) {
  const latest = useRef(handlers);
  useEffect(() => {
    latest.current = handlers;
  });
  useEffect(() => {
    const scroller = scrollerOf(list);
    if (!scroller) return;
    let rest: ReturnType<typeof setTimeout> | undefined;
    const end = () => {
      rest = undefined;
      latest.current.onEnd(metricsOf(scroller));
    };
    const goOn = () => {
      clearTimeout(rest);
      rest = setTimeout(end, REST_MS);
    };
    const begin = () => {
      if (rest === undefined) latest.current.onBegin();
      goOn();
    };
    const listeners: Record<string, (event: never) => void> = {
      wheel: begin,
      touchmove: begin,
      keydown: (event: KeyboardEvent) => SCROLL_KEYS.includes(event.key) && begin(),
      // Only on its bar is the scrolling element itself what is pressed.
      pointerdown: (event: PointerEvent) => event.target === scroller && begin(),
      scroll: () => rest !== undefined && goOn(),
    };
    for (const [name, listener] of Object.entries(listeners))
      scroller.addEventListener(name, listener as EventListener, { passive: true });
    return () => {
      clearTimeout(rest);
      for (const [name, listener] of Object.entries(listeners))
        scroller.removeEventListener(name, listener as EventListener);
    };
  }, [list]);
  return {};
}

/** Beside the browser's own anchoring, which rests at a list's very top and knows no opening. */
export function useReadersPlace(list: ListRef, reading: Reading) {
  const latest = useRef(reading);
  useEffect(() => {
    latest.current = reading;
  });
  const [place] = useState(() => {
    let held = reading.start;
    /** The list has not got to `held` yet. */
    let isSought = held !== null;

    const settle = () => {
      const scroller = scrollerOf(list);
      // Out of sight it has no size, and nothing to be settled.
      if (!scroller?.clientHeight) return;
      if (latest.current.followsEnd()) {
        held = null;
        isSought = false;
        scroller.scrollTop = scroller.scrollHeight;
      } else if (held) {
        const row = rowsOf(scroller).find(({ dataset }) => dataset.row === held?.topId);
        const wanted = row ? topOf(row, scroller) + held.offsetY : scroller.scrollTop;
        if (Math.abs(scroller.scrollTop - wanted) > 1) scroller.scrollTop = wanted;
        if (Math.abs(scroller.scrollTop - wanted) <= 1) isSought = false;
      }
      latest.current.onMetrics(metricsOf(scroller));
    };

    const note = () => {
      const scroller = scrollerOf(list);
      if (!scroller?.clientHeight) return;
      // First, as the move itself may end the following: a single one can lead to the top.
      latest.current.onMetrics(metricsOf(scroller));
      if (!isSought) held = latest.current.followsEnd() ? null : placeIn(scroller);
    };

    return {
      note,
      settle,
      listProps: {},
      rowProps: (id: string) => ({ dataSet: { row: id } }) as ViewProps,
      takeOver() {
        isSought = false;
      },
      read: (_ids: readonly string[]): ReadersPlace | null => held,
    };
  });

  useLayoutEffect(() => {
    const scroller = scrollerOf(list);
    const content = list.current?.getInnerViewNode() as HTMLElement | undefined;
    if (!scroller || !content) return;
    // It tells before anything is painted.
    const sizes = new ResizeObserver(place.settle);
    sizes.observe(content);
    sizes.observe(scroller);
    scroller.addEventListener('scroll', place.note, { passive: true });
    place.settle();
    return () => {
      sizes.disconnect();
      scroller.removeEventListener('scroll', place.note);
    };
  }, [list, place]);
  return place;
}

const rowsOf = (scroller: HTMLElement) => [...scroller.querySelectorAll<HTMLElement>('[data-row]')];

const topOf = (row: HTMLElement, scroller: HTMLElement) =>
  row.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop;

/** The last row that begins above the edge; found by halves, as each look measures. */
function placeIn(scroller: HTMLElement): ReadersPlace | null {
  const rows = rowsOf(scroller);
  let [from, to] = [0, rows.length - 1];
  while (from < to) {
    const middle = Math.ceil((from + to) / 2);
    const row = rows[middle];
    if (row && topOf(row, scroller) <= scroller.scrollTop) from = middle;
    else to = middle - 1;
  }
  const row = rows[from];
  if (!row) return null;
  return { topId: row.dataset.row ?? '', offsetY: scroller.scrollTop - topOf(row, scroller) };
}
