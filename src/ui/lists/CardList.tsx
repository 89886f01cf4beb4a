import { type ReactElement, useState } from 'react';
import { FlatList, useWindowDimensions, View, type ViewStyle } from 'react-native';
import type { ServerRead } from '@/core/serverRead';
import { fontScale } from '@/device/fontScale';
import { PullToRefresh } from '@/device/PullToRefresh';
import { MoreFooter } from '../MoreFooter';
import type { Palette } from '../palettes';
import { SkeletonList } from '../Skeleton';
import { useThemedStyles } from '../theme';
import { cardFace, PAGE_SIDE, spacing } from '../tokens';
import { longList } from './longList';
import { createRowPlaces, LIST_HEAD, type RowPlaces } from './rowPlaces';
import { type RestoredList, useListSnapshot } from './useListSnapshot';

const GAP = spacing[3];
const SCROLL_REPORT_MS = 100;
/** The page's header and the tabs. */
const BARS_HEIGHT = 150;
const USUAL_HEAD_HEIGHT = 80;
/** Has so much in it that two at a time would hold up a frame. */
const TALL_CARD = 250;

type Heights = { heights: Map<string, number> };

/**
 * Where a list of cards stood when something was opened from it; `keep` in an effect remembers it,
 * with whatever else the screen comes back to.
 *
 *     const place = useCardPlace<{ status: Status }>('contracts', CONTRACT_ROW_HEIGHT);
 *     const [status, setStatus] = useState(place.restored?.status ?? null);
 *     useEffect(() => place.keep({ status }));
 */
export function useCardPlace<Left extends object>(
  key: string,
  usualHeight: number,
  fits?: (left: RestoredList<Left & Heights>) => boolean,
) {
  const { keep, ...snapshot } = useListSnapshot<Left & Heights>(key, fits);
  const [cards] = useState(() => createRowPlaces(usualHeight + GAP, snapshot.restored?.heights));
  return {
    ...snapshot,
    cards,
    keep: (left: Left | null) => keep(left && { ...left, heights: cards.heights }),
  };
}

export type CardPlace = Pick<
  ReturnType<typeof useListSnapshot>,
  'listRef' | 'onScroll' | 'onContentSizeChange' | 'startOffset'
> & { cards: RowPlaces };

type CardListProps<T extends { id: string }> = {
  rows: readonly T[];
  list: Pick<
    ServerRead<unknown>,
    'refreshing' | 'refresh' | 'loadMore' | 'loadingMore' | 'moreFailed' | 'retryMore'
  >;
  place: CardPlace;
  renderCard: (row: T) => ReactElement;
  /** Scrolls with the cards, and keeps its own distance from them. */
  head?: ReactElement;
  /** In place of the cards when there are none. */
  empty?: ReactElement;
  /** For a next page that failed. */
  retryText?: string;
};

/** Cards that come page after page, and stand where they were left when the screen comes back. */
export function CardList<T extends { id: string }>({
  rows,
  list,
  place,
  renderCard,
  head,
  empty,
  retryText,
}: CardListProps<T>) {
  const { listRef, cards, onScroll, onContentSizeChange } = place;
  const headRoom = cards.heights.get(LIST_HEAD) ?? (head ? USUAL_HEAD_HEIGHT : 0);
  const room = useWindowDimensions().height - BARS_HEIGHT - headRoom;
  const [firstRow] = useState(() => cards.indexAt(rows, place.startOffset()));
  const placed = (id: string, child: ReactElement, style?: ViewStyle) => (
    <View style={style} onLayout={({ nativeEvent }) => cards.note(id, nativeEvent.layout.height)}>
      {child}
    </View>
  );
  return (
    <FlatList<T>
      ref={listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => placed(item.id, renderCard(item), row)}
      getItemLayout={cards.getItemLayout}
      initialScrollIndex={firstRow}
      ListHeaderComponent={head && placed(LIST_HEAD, head)}
      ListEmptyComponent={empty}
      ListFooterComponent={
        <MoreFooter
          loading={list.loadingMore}
          failed={list.moreFailed}
          onRetry={list.retryMore}
          retryText={retryText}
        />
      }
      contentContainerStyle={page}
      keyboardShouldPersistTaps="handled"
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
      onScroll={onScroll}
      scrollEventThrottle={SCROLL_REPORT_MS}
      onContentSizeChange={onContentSizeChange}
      onEndReached={list.loadMore}
      onEndReachedThreshold={0.5}
      // Those that are wholly in sight answer the tap; the others come right after.
      initialNumToRender={Math.max(1, Math.floor(room / cards.usualHeight))}
      {...longList}
      {...(cards.usualHeight > TALL_CARD && { maxToRenderPerBatch: 1 })}
    />
  );
}

const keyOf = ({ id }: { id: string }) => id;

type CardSkeletonsProps = {
  /** "texts" is a card without a picture. */
  variant?: 'card' | 'texts';
  /** With letters of the usual size. */
  height: number;
  count?: number;
  /** What already stands above the cards. */
  head?: ReactElement;
};

/** The same page while its first cards are on their way. */
export function CardSkeletons({ head, height, ...cards }: CardSkeletonsProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.page}>
      {head}
      <SkeletonList frame={styles.card} height={height * fontScale()} {...cards} />
    </View>
  );
}

const row = { paddingBottom: GAP };
const page = { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] };

const makeStyles = (c: Palette) => ({
  page: { ...page, flex: 1, overflow: 'hidden' },
  card: { ...cardFace(c), marginBottom: GAP, padding: spacing[4] },
});
