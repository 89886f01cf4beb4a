import { unlessGone } from '@/core/api/errorBody';
import { jobsApi } from '@/core/api/jobsApi';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRuns } from '@/ui/useSingleRun';
import { useMyJobs } from '../myJobs';

const NONE: Job[] = [];

/** The person's own projects, with the way to be rid of one. */
export function useMyJobList() {
  const { value, write, ...list } = useMyJobs();
  const [deleting, run] = useSingleRuns();

  const remove = ({ id }: Job) =>
    run(id, () =>
      doAndTell(t('تعذّر الحذف', 'Could not delete'), async () => {
        await write(() => jobsApi.remove(id).catch(unlessGone), {
          show: (held) => ({ ...held, rows: held.rows.filter((job) => job.id !== id) }),
          isDone: ({ rows }) => rows.every((job) => job.id !== id),
        });
      }),
    );

  const askToRemove = async (job: Job) => {
    const isMeant = await isConfirmed({
      title: t('حذف المشروع؟', 'Delete this project?'),
      message: t('لا يمكن التراجع عن هذا الإجراء.', 'This action cannot be undone.'),
      yes: t('حذف', 'Delete'),
      danger: true,
    });
    if (isMeant) void remove(job);
  };

  return { ...list, rows: value?.rows ?? NONE, deleting, askToRemove };
}
