import { recallLastKnown } from '@/core/live/lastKnown';
import { changeRead } from '@/core/reads/serverRead';
import type { Job } from '@/core/records/projects';
import type { NumberedPage } from '@/ui/lists/numberedPages';

let listKey = '';

/** The list that projects are opened from. */
export function noteShownList(key: string): void {
  listKey = key;
}

/** A project's page knows more than the list, which asks only for its first rows again. */
export function showInJobList(job: Pick<Job, 'id'> & Partial<Job>): void {
  const follow = (row: Job) =>
    row.id === job.id ? { ...row, ...job, excerpt: job.excerpt ?? row.excerpt } : row;
  changeRead<NumberedPage<Job>>(listKey, (held) => ({ ...held, rows: held.rows.map(follow) }), {
    isNews: true,
  });
}

/** What the list told of a project whose page has not loaded yet. */
export function jobFromList(id: string): Job | undefined {
  return recallLastKnown<NumberedPage<Job>>(listKey)?.rows.find((row) => row.id === id);
}
