import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { CardList } from '@/ui/lists/CardList';
import type { RowPlaces } from '@/ui/lists/rowPlaces';
import { JobCard } from './JobCard';
import type { JobSearch } from './useJobSearch';

type JobRowsProps = { feed: JobSearch['feed']; places: RowPlaces };

/** The projects that fit, page after page. */
export function JobRows({ feed, places }: JobRowsProps) {
  const openScreen = useOpenScreen();
  const open = ({ id }: Job) => openScreen({ kind: 'job_detail', id });
  return (
    <CardList
      rows={feed.rows}
      list={feed.list}
      place={{ ...feed.snapshot, startOffset: () => feed.startOffset, cards: places }}
      retryText={t('تعذّر تحميل المزيد. اضغط لإعادة المحاولة', "Couldn't load more. Tap to retry")}
      renderCard={(job) => <JobCard job={job} onPress={open} />}
    />
  );
}
