import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import type { RowPlaces } from '@/ui/lists/rowPlaces';
import { MoreFooter } from '@/ui/MoreFooter';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { JobCard } from './JobCard';
import type { JobSearch } from './useJobSearch';

/** One more than a phone shows. */
const CARDS_AT_ONCE = 4;
const CARDS_PER_STEP = 4;
const WINDOW_SCREENS = 11;
const SCROLL_REPORT_MS = 100;

type JobRowsProps = { feed: JobSearch['feed']; places: RowPlaces };

/** The projects that fit, page after page. */
export function JobRows({ feed, places }: JobRowsProps) {
  const openScreen = useOpenScreen();
  const { rows, list, snapshot } = feed;
  const { listRef, onScroll, onContentSizeChange } = snapshot;
  const [firstRow] = useState(() => places.indexAt(rows, feed.startOffset));
  const open = ({ id }: Job) => openScreen({ kind: 'job_detail', id });
  return (
    <FlatList
      ref={listRef}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <View
          style={row}
          onLayout={({ nativeEvent }) => places.note(item.id, nativeEvent.layout.height)}
        >
          <JobCard job={item} onPress={open} />
        </View>
      )}
      getItemLayout={places.getItemLayout}
      initialScrollIndex={firstRow}
      contentContainerStyle={content}
      keyboardShouldPersistTaps="handled"
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
      onScroll={onScroll}
      scrollEventThrottle={SCROLL_REPORT_MS}
      onContentSizeChange={onContentSizeChange}
      onEndReached={list.loadMore}
      onEndReachedThreshold={0.5}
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
      initialNumToRender={CARDS_AT_ONCE}
      maxToRenderPerBatch={CARDS_PER_STEP}
      windowSize={WINDOW_SCREENS}
      removeClippedSubviews
    />
  );
}

const keyOf = ({ id }: Job) => id;

const row = { paddingBottom: spacing[3] };
const content = { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] };
