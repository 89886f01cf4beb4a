import { FlatList, View } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import { openBrowse, openOn, useOpenScreen } from '@/core/openScreen';
import type { PushedScreen } from '@/core/pushedScreens';
import type { Favorite, FavoriteTarget } from '@/core/records/services';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { ErrorNote } from '@/ui/ErrorNote';
import { LoadError } from '@/ui/LoadError';
import { longList } from '@/ui/lists/longList';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { type Segment, Segments } from '@/ui/Segments';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { FavoriteRow } from './FavoriteRow';
import { useFavorites } from './useFavorites';

const KINDS: Segment<FavoriteTarget>[] = [
  { value: 'service', label: t('الخدمات', 'Services') },
  { value: 'freelancer', label: t('البائعون', 'Sellers') },
  { value: 'job', label: t('المشاريع', 'Projects') },
];

export function FavoritesScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const favorites = useFavorites();
  const { kind, loaded, loading, message } = favorites;

  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('المفضّلة', 'Favorites')} onBack={goBack} />
      <View style={styles.kinds}>
        <Segments
          label={t('المفضّلة', 'Favorites')}
          segments={KINDS}
          selected={kind}
          onSelect={favorites.setKind}
          kind="tab"
        />
      </View>
      {message !== null && (
        <View style={styles.message}>
          {loaded ? (
            <ErrorNote message={message} />
          ) : (
            <LoadError message={message} onRetry={favorites.retry} />
          )}
        </View>
      )}
      {loading && !loaded ? (
        <Spinner fillsPage />
      ) : (
        // Each kind has a place of its own in its list.
        <Rows key={kind} {...favorites} />
      )}
    </View>
  );
}

function Rows({
  kind,
  rows,
  loaded,
  refreshing,
  refresh,
  remove,
}: ReturnType<typeof useFavorites>) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const presence = useLivePresence(
    kind === 'freelancer' ? rows.map(({ freelancer }) => freelancer?.id) : [],
  );
  const open = (favorite: Favorite) => {
    const screen = screenOf(favorite);
    if (screen) openScreen(screen);
  };
  return (
    <FlatList
      data={rows}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <FavoriteRow
          favorite={item}
          online={presence[item.target_id]?.online ?? false}
          onOpen={open}
          onRemove={remove}
        />
      )}
      ItemSeparatorComponent={Gap}
      ListEmptyComponent={loaded ? <NothingSaved kind={kind} /> : null}
      contentContainerStyle={styles.list}
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      initialNumToRender={8}
      {...longList}
    />
  );
}

function screenOf({ service, freelancer, job }: Favorite): PushedScreen | null {
  if (service) return { kind: 'service_detail', slug: service.slug };
  if (freelancer) return { kind: 'freelancer_profile', username: freelancer.username };
  return job ? { kind: 'job_detail', id: job.id } : null;
}

const Gap = () => <View style={gap} />;
const gap = { height: spacing[3] };

const NOTHING_SAVED: Record<
  FavoriteTarget,
  { text: string; action: { label: string; onPress: () => void } }
> = {
  service: {
    text: t(
      'لا توجد خدمات في المفضّلة بعد. اضغط على رمز القلب في أي خدمة لحفظها هنا.',
      'No favorite services yet. Tap the heart on any service to save it here.',
    ),
    action: { label: t('تصفّح الخدمات', 'Browse services'), onPress: () => openBrowse() },
  },
  freelancer: {
    text: t(
      'لا يوجد بائعون في المفضّلة بعد. اضغط على رمز القلب في ملف أي بائع.',
      "No favorite sellers yet. Tap the heart on a seller's profile.",
    ),
    action: {
      label: t('تصفّح البائعين', 'Browse sellers'),
      onPress: () => openOn('browse', { kind: 'freelancer_list' }),
    },
  },
  job: {
    text: t(
      'لا توجد مشاريع في المفضّلة بعد. اضغط على رمز القلب في أي مشروع لحفظه هنا.',
      'No favorite projects yet. Tap the heart on any project to save it here.',
    ),
    action: {
      label: t('تصفّح المشاريع', 'Browse projects'),
      onPress: () => openOn('browse', { kind: 'job_list' }),
    },
  },
};

function NothingSaved({ kind }: { kind: FavoriteTarget }) {
  const { text, action } = NOTHING_SAVED[kind];
  return <EmptyState icon="favorites" body={text} action={action} />;
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  kinds: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[4] },
  message: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[4] },
  list: { flexGrow: 1, padding: PAGE_SIDE },
});
