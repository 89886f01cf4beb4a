import { isRefusal } from '@/core/api/errorBody';
import { jobsApi, type ProjectPayload } from '@/core/api/jobsApi';
import type { ServerRead } from '@/core/reads/serverRead';
import type { Job } from '@/core/records/projects';
import { type MyJobs, useMyJobs } from '../myJobs';

/** A posting whose fate is not known: what it said, and which own projects there were before. */
export type OpenPosting = { title: string; description: string; known: string[] };

type Posting = {
  body: ProjectPayload;
  /** An earlier press that was never answered. */
  open: OpenPosting | null;
  setOpen: (posting: OpenPosting | null) => void;
  /** Brings what an earlier press has posted up to date. */
  update: (posted: Job) => Promise<Job>;
};

/**
 * Posts a project once, whatever becomes of the answers: before it sends again, it looks among the
 * newest projects for what an earlier press has made.
 */
export function usePostOnce(): (posting: Posting) => Promise<Job> {
  const mine = useMyJobs();
  return (posting) => postOnce(posting, mine);
}

async function postOnce(
  { body, open, setOpen, update }: Posting,
  { value, write }: ServerRead<MyJobs>,
): Promise<Job> {
  const earlier = open && findPosted(await newestProjects(), open);
  // The list tells too little of it to see what has changed since.
  if (earlier) return update(await jobsApi.getById(earlier.id));

  const known = open?.known ?? (value?.rows ?? (await newestProjects())).map(({ id }) => id);
  const posting = { title: body.title, description: body.description, known };
  setOpen(posting);
  let found: Job | undefined;
  try {
    const posted = await write(() => jobsApi.create(body), {
      show: (held, job) => (job ? withNew(held, job) : held),
      isDone: ({ rows }) => {
        found = findPosted(rows, posting);
        return found !== undefined;
      },
    });
    setOpen(null);
    return posted ?? { ...found!, description: body.description };
  } catch (failure) {
    if (isRefusal(failure)) setOpen(null);
    throw failure;
  }
}

const withNew = (held: MyJobs, job: Job): MyJobs => ({
  ...held,
  rows: [job, ...held.rows.filter(({ id }) => id !== job.id)],
});

const newestProjects = async () => (await jobsApi.getMyJobs({ page: 1, page_size: 20 })).jobs;

function findPosted(rows: readonly Job[], posting: OpenPosting): Job | undefined {
  return rows.find(
    ({ id, title, description }) =>
      !posting.known.includes(id) &&
      isSameText(title, posting.title) &&
      isSameText(description, posting.description),
  );
}

/** Servers tidy line breaks and blanks, and a list may do without the longer texts. */
const isSameText = (listed: string | null | undefined, sent: string) =>
  listed == null || plain(listed) === plain(sent);
const plain = (text: string) => text.replace(/\s+/g, ' ').trim();
