import { useEffect, useLayoutEffect, useState } from 'react';
import { FlatList } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import type { ServiceCard } from '@/core/records/services';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { onListDrag } from '@/device/scroll';
import { longList } from '@/ui/lists/longList';
import { MoreFooter } from '@/ui/MoreFooter';
import { spacing } from '@/ui/tokens';
import { BrowseCard } from './BrowseCard';
import { type BrowseCardSize, CARD_GAP, LIST_MARGIN } from './browseCardSize';
import type { ServiceFeed } from './useServiceBrowse';

const CARDS_AT_ONCE = 3;
const SCROLL_REPORT_MS = 100;

type ServiceCardListProps = {
  feed: ServiceFeed;
  size: BrowseCardSize;
  onOpen: (service: ServiceCard) => void;
  onDrag: () => void;
};

export function ServiceCardList({ feed, size, onOpen, onDrag }: ServiceCardListProps) {
  const { rows, list, snapshot } = feed;
  const step = size.height + CARD_GAP;
  const presence = useLivePresence(rows.map((service) => service.freelancer?.id));
  const [startOffset] = useState(feed.startOffset);
  const { listRef } = snapshot;
  const [isOpen, setOpen] = useState(false);
  useEffect(() => setOpen(true), []);

  // In place before the first frame, not after the content has reported its size.
  useLayoutEffect(() => {
    if (startOffset > 0) listRef.current?.scrollToOffset({ offset: startOffset, animated: false });
  }, [listRef, startOffset]);

  return (
    <FlatList
      ref={listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <BrowseCard
          service={item}
          sellerOnline={
            presence[item.freelancer?.id ?? '']?.online ?? item.freelancer?.is_online === true
          }
          size={size}
          onOpen={onOpen}
          atOnce={!isOpen}
        />
      )}
      getItemLayout={(_rows, index) => ({ length: step, offset: step * index, index })}
      initialScrollIndex={startOffset > 0 ? Math.floor(startOffset / step) : undefined}
      contentOffset={startOffset > 0 ? { x: 0, y: startOffset } : undefined}
      initialNumToRender={CARDS_AT_ONCE}
      {...longList}
      contentContainerStyle={content}
      keyboardShouldPersistTaps="handled"
      onScroll={snapshot.onScroll}
      scrollEventThrottle={SCROLL_REPORT_MS}
      onContentSizeChange={snapshot.onContentSizeChange}
      {...onListDrag(onDrag)}
      onEndReached={list.loadMore}
      onEndReachedThreshold={0.5}
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
      ListFooterComponent={
        <MoreFooter
          loading={list.loadingMore}
          failed={list.moreFailed}
          onRetry={list.retryMore}
          retryText={t(
            'تعذّر تحميل المزيد. اضغط لإعادة المحاولة',
            "Couldn't load more. Tap to retry",
          )}
        />
      }
    />
  );
}

const keyOf = (service: ServiceCard) => service.id;

const content = { paddingHorizontal: LIST_MARGIN, paddingBottom: spacing[6] };
