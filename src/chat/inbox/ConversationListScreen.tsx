import { useEffect, useRef, useState } from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Text,
  View,
} from 'react-native';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { longList } from '@/ui/lists/longList';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { MoreFooter } from '@/ui/MoreFooter';
import { PageError } from '@/ui/PageError';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { ConversationRowPlaceholders } from './ConversationRow';
import type { ConversationGroup } from './conversationGroups';
import { EmptyConversations } from './EmptyConversations';
import { GroupRow } from './GroupRow';
import { INBOX_KEY } from './heldInbox';
import { useInbox } from './useInbox';

/** Everybody whom the person writes with, the newest first. */
export function ConversationListScreen() {
  const inbox = useInbox();
  const { groups, loading, error, refreshing } = inbox;
  const refreshControl = <PullToRefresh refreshing={refreshing} onRefresh={inbox.refresh} />;
  if (groups.length > 0) return <Rows inbox={inbox} refreshControl={refreshControl} />;
  if (loading) return <ConversationRowPlaceholders />;
  if (error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل المحادثات', 'Could not load conversations')}
        error={error}
        onRetry={inbox.reload}
      />
    );
  }
  return <EmptyConversations refreshControl={refreshControl} />;
}

const ROWS_AT_ONCE = 8;

type RowsProps = { inbox: ReturnType<typeof useInbox>; refreshControl: React.JSX.Element };

function Rows({ inbox, refreshControl }: RowsProps) {
  const { groups, isOnline, openThread } = inbox;
  const place = useListSnapshot<{ drawn: number }>(INBOX_KEY);
  const { listRef, restored, onContentSizeChange, keep } = place;
  const [drawnAtStart] = useState(restored?.drawn ?? ROWS_AT_ONCE);
  const drawn = useRef(drawnAtStart);
  useEffect(() => keep({ drawn: drawn.current }));
  const onScroll = (event: ScrollEvent) => {
    place.onScroll(event);
    drawn.current = rowsDownTo(event.nativeEvent, groups.length);
    keep({ drawn: drawn.current });
  };
  return (
    <FlatList
      ref={listRef}
      data={groups}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <GroupRow g={item} isOnline={isOnline(item.primary.other_user?.id)} onOpen={openThread} />
      )}
      refreshControl={refreshControl}
      ListHeaderComponent={inbox.error !== null || inbox.moreFailed ? <StaleNote /> : null}
      ListFooterComponent={
        <MoreFooter
          loading={inbox.loadingMore}
          failed={inbox.moreFailed}
          onRetry={inbox.retryMore}
        />
      }
      onEndReached={inbox.loadMore}
      onEndReachedThreshold={0.5}
      onScroll={onScroll}
      scrollEventThrottle={100}
      onContentSizeChange={onContentSizeChange}
      initialNumToRender={drawnAtStart}
      {...longList}
    />
  );
}

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** So many rows reach from the list's beginning to the end of the screen: to come back, it needs them. */
function rowsDownTo(scroll: NativeScrollEvent, count: number): number {
  const { contentOffset, layoutMeasurement, contentSize } = scroll;
  const share = (contentOffset.y + layoutMeasurement.height) / contentSize.height;
  return Math.min(count, Math.max(ROWS_AT_ONCE, Math.ceil(share * count) + 2));
}

const keyOf = ({ key }: ConversationGroup) => key;

function StaleNote() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.note} role="alert" aria-live="polite">
      <Text style={styles.noteText}>
        {t(
          'تعذّر تحديث المحادثات. اسحب للتحديث مجدداً.',
          "Couldn't refresh your conversations. Pull down to try again.",
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  note: {
    paddingVertical: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    backgroundColor: c.warning[50],
  },
  noteText: { ...text.note(c), color: c.warning[700] },
});
