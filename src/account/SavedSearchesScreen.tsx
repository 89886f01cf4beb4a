import { openBrowse } from '@/core/openScreen';
import { formatCount, t } from '@/core/words';
import { SAVED_SEARCH_CAP } from '@/discover/browse/savedSearches';
import { EmptyState } from '@/ui/EmptyState';
import { OwnListScreen } from './OwnListScreen';
import { SavedSearchCard } from './SavedSearchCard';
import { useSavedSearches } from './useSavedSearches';

export function SavedSearchesScreen() {
  const list = useSavedSearches();
  return (
    <OwnListScreen
      title={t('عمليات البحث المحفوظة', 'Saved searches')}
      introduction={INTRODUCTION}
      list={list}
      renderRow={(search) => (
        <SavedSearchCard
          search={search}
          busy={list.busy.has(search.id)}
          onToggle={list.toggle}
          onDelete={({ id }) => void list.removeRow(id)}
        />
      )}
      empty={<NothingSaved />}
    />
  );
}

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
        onPress: () => openBrowse(),
      }}
    />
  );
}
