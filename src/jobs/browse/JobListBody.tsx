import { View } from 'react-native';
import { t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';
import type { RowPlaces } from '@/ui/lists/rowPlaces';
import type { Palette } from '@/ui/palettes';
import { SkeletonList } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { JOB_CARD_HEIGHT } from './JobCard';
import { JobRows } from './JobRows';
import { narrowsProjects } from './jobSearch';
import type { JobSearch } from './useJobSearch';

type JobListBodyProps = {
  search: JobSearch;
  places: RowPlaces;
  audience: 'seller' | 'buyer';
  onAddService: () => void;
};

/** The open projects, or what stands in their place. */
export function JobListBody({ search, places, audience, onAddService }: JobListBodyProps) {
  const styles = useThemedStyles(makeStyles);
  const { key, rows, list } = search.feed;
  if (list.loading) {
    return (
      <View style={styles.loading}>
        <SkeletonList variant="texts" frame={styles.skeleton} height={JOB_CARD_HEIGHT} count={4} />
      </View>
    );
  }
  if (rows.length > 0) return <JobRows key={key} feed={search.feed} places={places} />;
  if (list.error !== null) {
    return (
      <EmptyState
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل المشاريع', 'Could not load projects')}
        body={list.error}
        action={{ label: t('إعادة المحاولة', 'Try again'), onPress: list.reload }}
      />
    );
  }
  if (narrowsProjects(search.criteria)) {
    return (
      <EmptyState
        icon="search-off"
        title={t('لا توجد نتائج', 'No matches')}
        body={t('جرّب كلمات بحث أخرى.', 'Try different search terms.')}
      />
    );
  }
  if (audience === 'seller') {
    return (
      <EmptyState
        icon="projects"
        title={t('لا توجد مشاريع مفتوحة الآن', 'No open projects right now')}
        body={t(
          'المشتري هو من ينشر المشاريع. اعرض عملك الآن بإضافة خدمة يطلبها المشترون منك.',
          'Buyers post projects. Show your work now by adding a service buyers can order from you.',
        )}
        action={{ label: t('أضف خدمة', 'Add a service'), onPress: onAddService }}
      />
    );
  }
  return (
    <EmptyState
      icon="projects"
      title={t('لا توجد مشاريع مفتوحة بعد', 'No open projects yet')}
      body={t(
        'لا توجد مشاريع مفتوحة الآن. انشر مشروعك لتصلك عروض البائعين.',
        'No open projects right now. Post yours to get proposals from sellers.',
      )}
    />
  );
}

const makeStyles = (c: Palette) => ({
  loading: {
    flex: 1,
    overflow: 'hidden',
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[3],
  },
  skeleton: { ...cardFace(c), marginBottom: spacing[3], padding: spacing[4] },
});
