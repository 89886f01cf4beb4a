import { t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';
import { CardSkeletons } from '@/ui/lists/CardList';
import { PageError } from '@/ui/PageError';
import { JOB_CARD_HEIGHT } from './JobCard';
import { JobRows } from './JobRows';
import { narrowsProjects } from './jobSearch';
import type { JobSearch } from './useJobSearch';

type JobListBodyProps = {
  search: JobSearch;
  audience: 'seller' | 'buyer';
  onAddService: () => void;
};

/** The open projects, or what stands in their place. */
export function JobListBody({ search, audience, onAddService }: JobListBodyProps) {
  const { key, rows, list } = search.feed;
  if (list.loading) return <CardSkeletons variant="texts" height={JOB_CARD_HEIGHT} count={4} />;
  if (rows.length > 0) return <JobRows key={key} feed={search.feed} />;
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل المشاريع', 'Could not load projects')}
        error={list.error}
        onRetry={list.reload}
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
