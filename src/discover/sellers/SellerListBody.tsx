import { useState } from 'react';
import { ActivityIndicator, FlatList, Text, View } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import type { FreelancerProfile } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { longList } from '@/ui/lists/longList';
import { PageError } from '@/ui/PageError';
import type { Palette } from '@/ui/palettes';
import { StateAction } from '@/ui/StateAction';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { SellerRow, SellerRowPlaceholders } from './SellerRow';
import type { useSellerSearch } from './useSellerSearch';

const ROWS_AT_ONCE = 6;
const SCROLL_REPORT_MS = 100;

type SellerListBodyProps = {
  search: ReturnType<typeof useSellerSearch>;
  onOpen: (seller: FreelancerProfile) => void;
  onMessage: (seller: FreelancerProfile) => void;
};

/** The sellers, or what stands in their place. */
export function SellerListBody(props: SellerListBodyProps) {
  const styles = useThemedStyles(makeStyles);
  const { key, rows, list } = props.search.feed;
  if (list.loading) {
    return (
      <View style={styles.skeleton}>
        <SellerRowPlaceholders />
      </View>
    );
  }
  if (rows.length > 0) return <SellerRows key={key} {...props} />;
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل البائعين', 'Could not load sellers')}
        error={list.error}
        onRetry={list.reload}
      />
    );
  }
  return <NobodyFound search={props.search} />;
}

function NobodyFound({ search }: Pick<SellerListBodyProps, 'search'>) {
  const { criteria, change, feed } = search;
  const showEveryone = {
    label: t('عرض الجميع', 'Show everyone'),
    onPress: () => change({ onlineOnly: false }),
  };
  if (criteria.query) {
    return (
      <EmptyState
        icon="search-off"
        title={t('لا نتائج', 'No matches')}
        body={t('جرّب كلمات بحث أخرى.', 'Try different search terms.')}
        action={criteria.onlineOnly ? showEveryone : undefined}
      />
    );
  }
  if (criteria.onlineOnly) {
    return (
      <EmptyState
        icon="search-off"
        title={t('لا نتائج', 'No matches')}
        body={t(
          'لا يوجد بائعون متصلون الآن. أوقف «متصل الآن» لعرض الجميع.',
          'No sellers are online right now. Turn off "Online now" to see everyone.',
        )}
        action={showEveryone}
      />
    );
  }
  return (
    <EmptyState
      icon="find-freelancers"
      title={t('لا يوجد بائعون بعد', 'No sellers yet')}
      body={t(
        'لا يوجد بائعون في هذا القسم الآن. اسحب للأسفل للتحديث.',
        'No sellers in this section right now. Pull down to refresh.',
      )}
      refreshControl={
        <PullToRefresh refreshing={feed.list.refreshing} onRefresh={feed.list.refresh} />
      }
    />
  );
}

function SellerRows({ search, onOpen, onMessage }: SellerListBodyProps) {
  const styles = useThemedStyles(makeStyles);
  const { rows, list, snapshot } = search.feed;
  const viewerId = useAuthStore((auth) => auth.user?.id);
  const presence = useLivePresence(rows.map((seller) => seller.id));
  const { listRef, rowsAtStart } = snapshot;
  const [drawnAtStart] = useState(() => rowsAtStart(rows.length, ROWS_AT_ONCE));
  return (
    <FlatList
      ref={listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <SellerRow
          seller={item}
          online={presence[item.id]?.online ?? item.is_online}
          onOpen={onOpen}
          onMessage={item.id === viewerId ? undefined : onMessage}
        />
      )}
      initialNumToRender={drawnAtStart}
      {...longList}
      contentContainerStyle={styles.rows}
      keyboardShouldPersistTaps="handled"
      onScroll={snapshot.onScroll}
      scrollEventThrottle={SCROLL_REPORT_MS}
      onContentSizeChange={snapshot.onContentSizeChange}
      onEndReached={list.error === null ? list.loadMore : undefined}
      onEndReachedThreshold={0.5}
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
      ListFooterComponent={
        <Footer
          loading={list.loadingMore}
          error={list.moreError ?? list.error}
          onRetry={list.moreFailed ? list.retryMore : list.refresh}
        />
      }
    />
  );
}

const keyOf = (seller: FreelancerProfile) => seller.id;

type FooterProps = { loading: boolean; error: string | null; onRetry: () => void };

function Footer({ loading, error, onRetry }: FooterProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  if (loading) {
    return (
      <View style={styles.footer}>
        <ActivityIndicator
          color={colors.brand[500]}
          accessibilityLabel={t('جارٍ تحميل المزيد', 'Loading more')}
        />
      </View>
    );
  }
  if (error === null) return null;
  return (
    <View style={styles.footer} {...announcedAlert}>
      <Text style={styles.error}>{error}</Text>
      <StateAction label={t('إعادة المحاولة', 'Retry')} onPress={onRetry} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  skeleton: { flex: 1, overflow: 'hidden', paddingHorizontal: PAGE_SIDE },
  rows: {
    gap: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    paddingTop: spacing[1],
    paddingBottom: spacing[6],
  },
  footer: { padding: spacing[4] },
  error: { ...text.body(c), textAlign: 'center' },
});
