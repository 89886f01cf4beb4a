import { jobsApi } from '@/core/api/jobsApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import type { Job } from '@/core/records/projects';
import { heldPages } from '@/ui/lists/heldPages';
import type { NumberedPage } from '@/ui/lists/numberedPages';

const MY_JOBS = 'my-jobs';
export type MyJobs = NumberedPage<Job>;

const reading = heldPages<Job>(async (paging) => {
  const { jobs, ...answer } = await jobsApi.getMyJobs(paging);
  return { ...answer, rows: jobs };
});

/** The projects that the person posted, the newest first. */
export const useMyJobs = () => useServerRead<MyJobs>(MY_JOBS, reading);

/** What else changes one of them tells the list, wherever that is. */
export function changeMyJob(id: string, changes: Partial<Job>): void {
  changeRead<MyJobs>(MY_JOBS, (held) => ({
    ...held,
    rows: held.rows.map((job) => (job.id === id ? { ...job, ...changes } : job)),
  }));
}
