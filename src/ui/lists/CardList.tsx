import { type ReactElement, useState } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';
import type { ServerRead } from '@/core/reads/serverRead';
import { fontScale } from '@/device/fontScale';
import { PullToRefresh } from '@/device/PullToRefresh';
import { MoreFooter } from '../MoreFooter';
import type { Palette } from '../palettes';
import { SkeletonList } from '../Skeleton';
import { useThemedStyles } from '../theme';
import { cardFace, PAGE_SIDE, spacing } from '../tokens';
import { longList } from './longList';
import type { useListSnapshot } from './useListSnapshot';

const GAP = spacing[3];
const SCROLL_REPORT_MS = 100;
/** The page's header and the tabs. */
const BARS_HEIGHT = 150;
const USUAL_HEAD_HEIGHT = 80;
/** Has so much in it that two at a time would hold up a frame. */
const TALL_CARD = 250;

/** For a list that is opened again where it was left. */
export type CardPlace = Pick<
  ReturnType<typeof useListSnapshot>,
  'listRef' | 'onScroll' | 'onContentSizeChange' | 'rowsAtStart'
>;

type CardListProps<T extends { id: string }> = {
  rows: readonly T[];
  list: Pick<
    ServerRead<unknown>,
    'refreshing' | 'refresh' | 'loadMore' | 'loadingMore' | 'moreFailed' | 'retryMore'
  >;
  /** What most cards take, with letters of the usual size. */
  cardHeight: number;
  place?: CardPlace;
  renderCard: (row: T) => ReactElement;
  /** Scrolls with the cards, and keeps its own distance from them. */
  head?: ReactElement;
  /** In place of the cards when there are none. */
  empty?: ReactElement;
  /** For a next page that failed. */
  retryText?: string;
};

/** Cards that come page after page. */
export function CardList<T extends { id: string }>({
  rows,
  list,
  cardHeight,
  place,
  renderCard,
  head,
  empty,
  retryText,
}: CardListProps<T>) {
  const room = useWindowDimensions().height - BARS_HEIGHT - (head ? USUAL_HEAD_HEIGHT : 0);
  // Those that are wholly in sight answer the tap; the others come right after.
  const inSight = Math.max(1, Math.floor(room / (cardHeight + GAP)));
  const [drawnAtStart] = useState(() => place?.rowsAtStart(rows.length, inSight) ?? inSight);
  return (
    <FlatList<T>
      ref={place?.listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => <View style={row}>{renderCard(item)}</View>}
      ListHeaderComponent={head}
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
      onScroll={place?.onScroll}
      scrollEventThrottle={SCROLL_REPORT_MS}
      onContentSizeChange={place?.onContentSizeChange}
      onEndReached={list.loadMore}
      onEndReachedThreshold={0.5}
      initialNumToRender={drawnAtStart}
      {...longList}
      {...(cardHeight > TALL_CARD && { maxToRenderPerBatch: 1 })}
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
