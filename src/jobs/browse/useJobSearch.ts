import { useEffect, useState } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import type { Job } from '@/core/records/projects';
import { useTabVisible } from '@/core/tabPlace';
import { useSearchList } from '@/discover/browse/useSearchList';
import { JOB_LIST_KEY } from '@/discover/moderation/blockedSellers';
import { ALL_PROJECTS, type JobCriteria, jobQuery } from './jobSearch';
import { noteShownList } from './shownJobList';

const TYPING_PAUSE_MS = 400;

async function fetchJobs(criteria: JobCriteria, asked: number) {
  const { jobs, page, total_pages } = await jobsApi.search(jobQuery(criteria, asked));
  return { rows: jobs, page, totalPages: total_pages };
}

const buyerOf = ({ client }: Job) => client?.id;

/** What is searched for among the open projects, and those that fit. */
export function useJobSearch() {
  const search = useSearchList({
    snapshotKey: JOB_LIST_KEY,
    start: ALL_PROJECTS,
    fetchPage: fetchJobs,
    sellerOf: buyerOf,
  });
  const { criteria, change, feed } = search;
  const [budget, setBudget] = useState({ min: criteria.min, max: criteria.max });

  // biome-ignore lint/correctness/useExhaustiveDependencies: only the typed amounts start the pause
  useEffect(() => {
    const pause = setTimeout(() => change(budget), TYPING_PAUSE_MS);
    return () => clearTimeout(pause);
  }, [budget]);
  const visible = useTabVisible();
  useEffect(() => {
    if (visible) noteShownList(feed.key);
  }, [visible, feed.key]);

  return {
    ...search,
    budget,
    typeBudget: (typed: Partial<typeof budget>) => setBudget((held) => ({ ...held, ...typed })),
  };
}

export type JobSearch = ReturnType<typeof useJobSearch>;
