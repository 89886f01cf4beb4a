import { FlatList, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { HeaderAction } from '@/ui/HeaderAction';
import { LoadError } from '@/ui/LoadError';
import { ListRow } from '@/ui/lists/ListRow';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { RequestCard } from './requests/RequestCard';
import { useBuyerRequests } from './requests/useBuyerRequests';

/** The requests for offers that a buyer posted before there were projects. */
export function MyBuyerRequestsScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const openScreen = useOpenScreen();
  const postProject = () => openScreen({ kind: 'post_job' });
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('طلبات العروض التي نشرتها', 'My requests')}
        onBack={goBack}
        trailingRoom={POST_ROOM}
        trailing={<HeaderAction label={t('+ مشروع', '+ Project')} onPress={postProject} />}
      />
      <Requests onPostProject={postProject} />
    </View>
  );
}

function Requests({ onPostProject }: { onPostProject: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const { requests = [], ...list } = useBuyerRequests();
  if (list.loading) return <Spinner fillsPage />;
  if (requests.length === 0 && list.error !== null) {
    return (
      <View style={styles.rows}>
        <LoadError message={list.error} onRetry={list.reload} />
      </View>
    );
  }
  if (requests.length === 0) {
    return (
      <EmptyState
        icon="clipboard"
        title={t('لم تنشر أي طلب عرض', 'No requests')}
        body={t(
          'طلبات العروض أصبحت مشاريع. انشر مشروعاً وسيرسل لك البائعون عروضهم.',
          'Requests are now projects. Post a project and sellers will send you proposals.',
        )}
        action={{ label: t('انشر مشروعاً', 'Post a project'), onPress: onPostProject }}
      />
    );
  }
  return (
    <FlatList
      data={requests}
      keyExtractor={({ id }) => id}
      CellRendererComponent={ListRow}
      renderItem={({ item }) => (
        <RequestCard
          request={item}
          cancelling={list.cancelling.has(item.id)}
          onOpen={() => openScreen({ kind: 'buyer_request_detail', id: item.id })}
          onCancel={() => void list.cancel(item)}
        />
      )}
      contentContainerStyle={styles.rows}
      refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
    />
  );
}

const POST_ROOM = 92;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  rows: { gap: spacing[3], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] },
});
