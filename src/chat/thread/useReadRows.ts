import {
  type RefObject,
  startTransition,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import type { ScrollView } from 'react-native';
import { useNavStore } from '@/core/navigation';
import {
  clearReadingPosition,
  getReadingPosition,
  onShowNewest,
  saveReadingPosition,
} from '@/core/readingPositions';
import type { Message } from '@/core/records/messages';
import { StackEntryContext, useTabVisible } from '@/core/tabPlace';
import { type ScrollMetrics, useOwnScrolling, useReadersPlace } from '@/device/scroll';
import { grownRange, openRange, placesOf } from './drawnRows';
import type { StickToBottom } from './stickToBottom';

/** How far beyond what is seen rows are drawn, in heights of the list. */
const DRAWN_AHEAD = 2;

type ReadRows = {
  conversationId: string;
  rows: Message[];
  list: RefObject<ScrollView | null>;
  stick: StickToBottom;
};

/**
 * Which messages are drawn, and where the list stands: at its end as long as the person follows the
 * conversation, else where they read, also when they come back to it.
 */
export function useReadRows({ conversationId, rows, list, stick }: ReadRows) {
  const ids = rows.map(({ id }) => id);
  const [start] = useState(() => {
    const saved = getReadingPosition(conversationId);
    if (!saved || !ids.includes(saved.topId)) return null;
    stick.release();
    stick.comeBack();
    return saved;
  });
  const [range, setRange] = useState(() => openRange(ids, start?.topId));
  const [from, to] = placesOf(ids, range);
  const showsNewest = to === ids.length;

  const isGrowing = useRef(false);

  /** Above the newest row that is drawn there may be more to come: its end is not the list's. */
  const seen = (metrics: ScrollMetrics) =>
    showsNewest ? metrics : { ...metrics, contentHeight: Number.POSITIVE_INFINITY };

  const onMetrics = (metrics: ScrollMetrics) => {
    stick.onScroll(seen(metrics));
    if (isGrowing.current) return;
    const { offsetY, viewportHeight, contentHeight } = metrics;
    const ahead = DRAWN_AHEAD * viewportHeight;
    const grown = grownRange(ids, range, {
      up: offsetY < ahead,
      down: contentHeight - offsetY - viewportHeight < ahead,
    });
    if (grown === range) return;
    isGrowing.current = true;
    startTransition(() => setRange(grown));
  };

  const place = useReadersPlace(list, {
    start,
    followsEnd: () => showsNewest && stick.shouldFollow(),
    onMetrics,
  });
  const ownScrolling = useOwnScrolling(list, {
    onBegin() {
      place.takeOver();
      stick.beginUserScroll();
    },
    onEnd(metrics) {
      place.note(metrics);
      stick.endUserScroll(seen(metrics));
    },
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: what has grown may not be enough yet, and an older page changes nothing that is drawn
  useEffect(() => {
    isGrowing.current = false;
    place.settle();
  }, [range, place, ids[0]]);

  const followEnd = () => {
    if (!stick.shouldFollow()) return;
    if (showsNewest) place.settle();
    else setRange(openRange(ids));
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the rows may call for it
  useLayoutEffect(followEnd, [rows]);

  const entry = useContext(StackEntryContext);
  const showNewest = useEffectEvent((id: string) => {
    // The same talk may lie further below or on another tab, where the person will come back to it.
    const isNext = useNavStore.getState().stacks.inbox.at(-1) === entry;
    if (id !== conversationId || !isNext) return;
    stick.follow();
    followEnd();
  });
  useEffect(() => onShowNewest((id) => showNewest(id)), []);

  const drawn = rows.slice(from, to);
  usePositionKept(conversationId, () =>
    stick.shouldFollow() ? null : place.read(drawn.map(({ id }) => id)),
  );
  return {
    drawn,
    beginsAtFirst: range.beginsAtFirst,
    listProps: { ...place.listProps, ...ownScrolling },
    rowProps: place.rowProps,
  };
}

/**
 * Remembers the place when the person leaves the conversation or opens something above it, from where
 * they may come to it anew; null: it opens at its end.
 */
function usePositionKept(
  conversationId: string,
  read: () => ReturnType<typeof getReadingPosition>,
): void {
  const latest = useRef(read);
  useEffect(() => {
    latest.current = read;
  });
  const visible = useTabVisible();
  useEffect(() => {
    if (!visible) return;
    return () => {
      const place = latest.current();
      if (place) saveReadingPosition(conversationId, place);
      else clearReadingPosition(conversationId);
    };
  }, [conversationId, visible]);
}
