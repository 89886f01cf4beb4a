import type { JobQuery } from '@/core/api/jobsApi';
import { parseIqdAmount } from '@/ui/money';

/** What the list is narrowed to; the amounts as they were typed. */
export type JobCriteria = { query: string; min: string; max: string };

export const ALL_PROJECTS: JobCriteria = { query: '', min: '', max: '' };

const PAGE_SIZE = 20;

export function narrowsProjects({ query, min, max }: JobCriteria): boolean {
  return query.trim() !== '' || min !== '' || max !== '';
}

export function jobQuery({ query, min, max }: JobCriteria, page: number): JobQuery {
  return {
    page,
    page_size: PAGE_SIZE,
    q: query.trim() || undefined,
    budget_min: parseIqdAmount(min) ?? undefined,
    budget_max: parseIqdAmount(max) ?? undefined,
  };
}
