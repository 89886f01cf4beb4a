import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { CardList } from '@/ui/lists/CardList';
import { JOB_CARD_HEIGHT, JobCard } from './JobCard';
import type { JobSearch } from './useJobSearch';

/** The projects that fit, page after page. */
export function JobRows({ feed }: { feed: JobSearch['feed'] }) {
  const openScreen = useOpenScreen();
  const open = ({ id }: Job) => openScreen({ kind: 'job_detail', id });
  return (
    <CardList
      rows={feed.rows}
      list={feed.list}
      cardHeight={JOB_CARD_HEIGHT}
      place={feed.snapshot}
      retryText={t('تعذّر تحميل المزيد. اضغط لإعادة المحاولة', "Couldn't load more. Tap to retry")}
      renderCard={(job) => <JobCard job={job} onPress={open} />}
    />
  );
}
