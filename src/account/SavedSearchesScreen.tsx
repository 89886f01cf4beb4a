import { FlatList, Text, View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import type { SavedSearch } from '@/core/records/services';
import { formatCount, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { SAVED_SEARCH_CAP } from '@/discover/browse/savedSearches';
import { EmptyState } from '@/ui/EmptyState';
import { LoadError } from '@/ui/LoadError';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { AccountHeader } from './AccountHeader';
import { SavedSearchCard } from './SavedSearchCard';
import { useSavedSearches } from './useSavedSearches';

export function SavedSearchesScreen() {
  const styles = useThemedStyles(makeStyles);
  const { searches, loading, refreshing, error, reload, refresh, toggle, remove } =
    useSavedSearches();
  return (
    <View style={styles.screen}>
      <AccountHeader title={t('عمليات البحث المحفوظة', 'Saved searches')} />
      {loading ? (
        <Spinner fillsPage />
      ) : (
        <FlatList
          data={searches}
          keyExtractor={keyOf}
          renderItem={({ item }) => (
            <SavedSearchCard search={item} onToggle={toggle} onDelete={remove} />
          )}
          ListHeaderComponent={
            <View style={styles.head}>
              <Text style={styles.introduction}>{INTRODUCTION}</Text>
              {error !== null && <LoadError message={error} onRetry={reload} />}
            </View>
          }
          ListEmptyComponent={error === null ? NothingSaved : null}
          contentContainerStyle={styles.list}
          refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
        />
      )}
    </View>
  );
}

const keyOf = ({ id }: SavedSearch) => id;

const INTRODUCTION = t(
  `احفظ حتى ${formatCount(SAVED_SEARCH_CAP)} عمليات بحث من صفحة التصفح بزر «احفظ البحث»، وتصلك رسالة بريد يومية بالنتائج الجديدة.`,
  `Save up to ${SAVED_SEARCH_CAP} searches from Browse with "Save search" and get a daily email with new matches.`,
);

function NothingSaved() {
  return (
    <EmptyState
      icon="browse"
      body={t(
        'ابحث عن خدمة أو بائع ثم اضغط «احفظ البحث» لتصلك الجديدة منها.',
        'Search for a service or seller, then tap "Save search" to get new matches.',
      )}
      action={{
        label: t('ابدأ البحث', 'Start searching'),
        onPress: () => useNavStore.getState().setActiveTab('browse'),
      }}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  list: { flexGrow: 1, gap: spacing[3], padding: spacing[4], paddingBottom: spacing[10] },
  head: { gap: spacing[3] },
  introduction: text.body(c),
});
