import { ActivityIndicator, FlatList, Text, View } from 'react-native';
import type { AppNotification } from '@/core/records/messages';
import { useBackNavigation } from '@/core/tabPlace';
import { useNow } from '@/core/useNow';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { HeaderAction } from '@/ui/HeaderAction';
import { longList } from '@/ui/lists/longList';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import { PageError } from '@/ui/PageError';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { NotificationDetailSheet } from './NotificationDetailSheet';
import { NotificationFilterBar } from './NotificationFilterBar';
import { NotificationRow, NotificationRowPlaceholders } from './NotificationRow';
import { emptyTitle, formatRelative } from './notificationTexts';
import { useNotifications } from './useNotifications';

type Notifications = ReturnType<typeof useNotifications>;

/** For its link with large letters. */
const MARK_ROOM = 112;

export function NotificationsScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const notifications = useNotifications();
  const { filters, unread, unreadInView, detail } = notifications;
  const canMark = (filters.category === 'all' ? unread : unreadInView) > 0;
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('الإشعارات', 'Notifications')}
        onBack={goBack}
        backLabel={t('عودة', 'Back')}
        trailingRoom={canMark ? MARK_ROOM : undefined}
        trailing={
          canMark && (
            <HeaderAction
              label={t('قراءة الكل', 'Mark all read')}
              busy={notifications.isMarking}
              onPress={notifications.markAllRead}
            />
          )
        }
      />
      <NotificationFilterBar
        filters={filters}
        unreadInView={unreadInView}
        onChange={notifications.changeFilters}
      />
      <Body notifications={notifications} />
      <NotificationDetailSheet notification={detail} onClose={notifications.closeDetail} />
    </View>
  );
}

function Body({ notifications }: { notifications: Notifications }) {
  const { rows, loading, refreshing, error, filters, reload, refresh } = notifications;
  const refreshControl = <PullToRefresh refreshing={refreshing} onRefresh={refresh} />;
  if (loading) return <NotificationRowPlaceholders />;
  if (rows.length === 0 && error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل الإشعارات', 'Could not load notifications')}
        error={error}
        onRetry={reload}
      />
    );
  }
  if (rows.length === 0) {
    return (
      <EmptyState
        icon="bell-off"
        title={emptyTitle(filters)}
        body={t('سترى التحديثات هنا عند حدوثها.', 'Updates will appear here when they happen.')}
        refreshControl={refreshControl}
      />
    );
  }
  return (
    // Other rows are read from their top.
    <Rows key={notifications.key} notifications={notifications} refreshControl={refreshControl} />
  );
}

type RowsProps = { notifications: Notifications; refreshControl: React.JSX.Element };

function Rows({ notifications, refreshControl }: RowsProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { rows, loadingMore, notice, open } = notifications;
  const now = useNow();
  const { listRef, onScroll, onContentSizeChange } = notifications.place;
  return (
    <>
      {notice !== null && (
        <PressSurface
          {...announcedAlert}
          accessibilityHint={t('اضغط للإخفاء', 'Tap to dismiss')}
          onPress={notifications.hideNotice}
          style={styles.notice}
        >
          <Text style={styles.noticeText}>{notice}</Text>
        </PressSurface>
      )}
      <FlatList
        ref={listRef}
        data={rows}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <NotificationRow
            notification={item}
            time={formatRelative(item.created_at, now)}
            spokenTime={formatRelativeDate(item.created_at, now, true)}
            onPress={open}
          />
        )}
        refreshControl={refreshControl}
        onScroll={onScroll}
        scrollEventThrottle={100}
        onContentSizeChange={onContentSizeChange}
        onEndReached={notifications.loadMore}
        onEndReachedThreshold={0.4}
        ListFooterComponent={
          loadingMore ? (
            <ActivityIndicator style={footer} size="small" color={colors.brand[600]} />
          ) : null
        }
        initialNumToRender={8}
        {...longList}
      />
    </>
  );
}

const keyOf = ({ id }: AppNotification) => id;
const footer = { padding: spacing[4] };

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  notice: {
    minHeight: 44,
    justifyContent: 'center',
    paddingVertical: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    backgroundColor: c.warning[50],
  },
  noticeText: { ...text.note(c), color: c.warning[700] },
});
