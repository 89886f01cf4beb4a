import { useEffect, useState } from 'react';
import { FlatList, Text, View } from 'react-native';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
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
  const { groups, isOnline } = inbox;
  const { listRef, onScroll, onContentSizeChange, keep, rowsAtStart } =
    useListSnapshot<object>(INBOX_KEY);
  useEffect(() => keep({}));
  const [drawnAtStart] = useState(() => rowsAtStart(groups.length, ROWS_AT_ONCE));
  return (
    <FlatList
      ref={listRef}
      data={groups}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <GroupRow g={item} isOnline={isOnline(item.primary.other_user?.id)} />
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

const keyOf = ({ key }: ConversationGroup) => key;

function StaleNote() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.note} {...announcedAlert}>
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
