/*
 * Decides what the browse page shows under its controls: placeholders, cards, an error or one of
 * two empty messages. The checks run in that order and the first that fits wins, so their order is
 * part of the behaviour. The feed supplies the rows, the loading state and the reload functions;
 * this component only chooses among them.
 */
import { View } from 'react-native';
import type { ServiceCard } from '@/core/records/services';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { usePageSize } from '@/device/pageSize';
import { EmptyState } from '@/ui/EmptyState';
import { PageError } from '@/ui/PageError';
import { BrowseCardPlaceholders } from './BrowseCard';
import { browseCardSize, LIST_MARGIN } from './browseCardSize';
import { ServiceCardList } from './ServiceCardList';
import type { ServiceFeed } from './useServiceBrowse';

/**
 * narrowed only selects the empty message, and inCategory only affects the card size.
 */
type BrowseBodyProps = {
  feed: ServiceFeed;
  narrowed: boolean;
  inCategory: boolean;
  onOpen: (service: ServiceCard) => void;
  onDrag: () => void;
  onClearFilters: () => void;
};

/** The cards, or what stands in their place. */
export function BrowseBody({
  feed,
  narrowed,
  inCategory,
  onOpen,
  onDrag,
  onClearFilters,
}: BrowseBodyProps) {
  const { rows, list } = feed;
  // Worked out before the branches so that placeholders and real cards share one height and the
  // list doesn't jump when it arrives.
  const size = browseCardSize(usePageSize(), inCategory);
  if (list.loading) {
    return (
      <View style={skeleton}>
        <BrowseCardPlaceholders height={size.height} />
      </View>
    );
  }
  // Tested before the error, so a failed request doesn't take away cards that are already there.
  // The key mounts a new list when feed.key changes, so no state of the old list, such as its
  // scroll position, carries over.
  if (rows.length > 0) {
    return (
      <ServiceCardList key={feed.key} feed={feed} size={size} onOpen={onOpen} onDrag={onDrag} />
    );
  }
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل الخدمات', 'Could not load services')}
        error={list.error}
        onRetry={list.reload}
      />
    );
  }
  if (narrowed) {
    return (
      <EmptyState
        icon="search-off"
        title={t('لا توجد نتائج', 'No matches')}
        body={t(
          'جرّب كلمات بحث أخرى أو فئة مختلفة.',
          'Try different search terms or another category.',
        )}
        action={{ label: t('مسح الفلاتر', 'Clear filters'), onPress: onClearFilters }}
      />
    );
  }
  // Reached only with no rows, no error and nothing narrowing the list.
  return (
    <EmptyState
      icon="browse"
      title={t('لا توجد خدمات بعد', 'No services yet')}
      body={t(
        'لا توجد خدمات منشورة الآن. اسحب للأسفل للتحديث.',
        'No services are published right now. Pull down to refresh.',
      )}
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
    />
  );
}

/**
 * Placeholders that don't fit the page are cut off at its edge.
 */
const skeleton = { flex: 1, overflow: 'hidden', paddingHorizontal: LIST_MARGIN } as const;
