import { useEffect, useRef, useState } from 'react';
import type { FlatList, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { forgetListSnapshot, readListSnapshot, saveListSnapshot } from '@/core/listSnapshots';
import { sessionNumber } from '@/core/personalMemory';

/** `seen`: the share of its content from the list's beginning to the end of the screen. */
export type RestoredList<Data extends object> = Data & { scrollOffset: number; seen: number };

/** A list that never grows back to its old length is scrolled this often, then left alone. */
const MAX_SCROLL_TRIES = 8;

/**
 * Gives a list back its rows and its place when the screen is opened again within minutes.
 * `fits` turns down a snapshot that the screen cannot use (another mode, no rows), and its
 * scroll offset with it.
 */
export function useListSnapshot<Data extends object>(
  key: string,
  fits: (saved: RestoredList<Data>) => boolean = () => true,
) {
  const [atStart] = useState(() => {
    const saved = readListSnapshot(key) as RestoredList<Data> | null;
    return {
      restored: saved && fits(saved) ? saved : null,
      generation: sessionNumber(),
    };
  });
  const startOffset = atStart.restored?.scrollOffset ?? 0;
  const listRef = useRef<FlatList>(null);
  const kept = useRef<{ data: Data; generation: number } | null>(null);
  const left = useRef({ scrollOffset: startOffset, seen: atStart.restored?.seen ?? 0 });
  const pending = useRef({ offset: startOffset, tries: 0 });

  useEffect(
    () => () => {
      if (kept.current) {
        const { data, generation } = kept.current;
        saveListSnapshot(key, { ...data, ...left.current }, generation);
      } else {
        forgetListSnapshot(key);
      }
    },
    [key],
  );

  return {
    restored: atStart.restored,
    listRef,

    /**
     * Remembers what to save when the screen goes away; null for nothing. A screen that lives
     * through a sign-out gives the snapshot generation that held when it asked for the data:
     * nothing of an ended session is saved.
     */
    keep(data: Data | null, generation?: number): void {
      kept.current = data && { data, generation: generation ?? atStart.generation };
    },

    /** The list gives way to other rows, which are read from their top. */
    startOver(): void {
      left.current = { scrollOffset: 0, seen: 0 };
      pending.current.offset = 0;
    },

    /** How many of its rows a list needs at once to come back to its place, and `usually` at least. */
    rowsAtStart(count: number, usually: number): number {
      return Math.max(usually, Math.ceil(left.current.seen * count) + 1);
    },

    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
      const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
      const seen = (contentOffset.y + layoutMeasurement.height) / contentSize.height;
      left.current = { scrollOffset: contentOffset.y, seen };
    },

    onContentSizeChange(_width: number, height: number): void {
      const target = pending.current.offset;
      if (target <= 0 || height <= 0) return;
      pending.current.tries += 1;
      if (height >= target || pending.current.tries >= MAX_SCROLL_TRIES) pending.current.offset = 0;
      listRef.current?.scrollToOffset({ offset: target, animated: false });
    },
  };
}
