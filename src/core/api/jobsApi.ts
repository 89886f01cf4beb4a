import type { AxiosResponse } from 'axios';
import type { CloseReason } from '../closeReasons';
import type { UploadedFile } from '../records/messages';
import type { BilingualFinding, Job, JobAttachment, JobClarification } from '../records/projects';
import { api, bodyOf, entityOf } from './client';
import { path } from './path';
import type { PriceHint } from './servicesApi';
import { withLists, withListsOf } from './tidyAnswer';
import { fileOf, type UploadAsset, uploadImageMultipart } from './uploads';

export type JobQuery = {
  page?: number;
  page_size?: number;
  q?: string;
  budget_min?: number;
  budget_max?: number;
};

export type JobPage = { jobs: Job[]; page: number; total_pages: number };

/** What the project editor sends. */
export type ProjectPayload = {
  title: string;
  description: string;
  category: string;
  fixed_price: number;
  job_type?: 'fixed';
  experience_level?: Job['experience_level'];
  duration?: Job['duration'];
  /** The buyer posts although the text reads like a request for a ready-made service. */
  intent_acknowledged?: true;
  attachments?: Pick<JobAttachment, 'url' | 'filename'>[];
  confirm_hiring?: true;
  deliverable_quantity?: number | null;
  deliverable_unit?: string | null;
  purpose?: string | null;
  deadline?: string | null;
  delivery_days?: number | null;
  screening_questions?: string[] | null;
};

export type MatchingService = {
  id: string;
  slug: string;
  title: string;
  seller_id: string;
  seller_name: string;
  avg_rating: number;
  reviews_count: number;
  starting_price: number | null;
  invited: boolean;
};

/** Whether to ask the buyer if they still hire, and when the project closes by itself. */
export type StillHiring = { prompted: boolean; auto_close_at: string | null };

export type IntentGate = {
  has_services: boolean;
  signup_intent_sell: boolean;
  mandatory: boolean;
};

export type ProjectDraftCheck = {
  description: string;
  category: string;
  fixed_price: number;
  duration?: Job['duration'];
};

/** A draft may also lack its words. */
const jobOf = async (answer: Promise<AxiosResponse<unknown>>): Promise<Job> => {
  const job = await entityOf<Job>(answer);
  return {
    ...withLists(job, 'skills_required', 'clarifications', 'attachments'),
    title: job.title ?? '',
    description: job.description ?? '',
  };
};

export const jobsApi = {
  suggestProjects: async (q: string, limit = 3): Promise<Job[]> =>
    (await api.get<{ jobs?: Job[] }>('/jobs/suggest', { params: { q, limit } })).data.jobs ?? [],
  search: (query: JobQuery) =>
    withListsOf(bodyOf(api.get<JobPage>('/jobs', { params: query })), 'jobs'),
  getById: (id: string) => jobOf(api.get(path`/jobs/${id}`)),
  create: (project: ProjectPayload) => jobOf(api.post('/jobs', project)),
  updateJob: (id: string, project: ProjectPayload) => jobOf(api.put(path`/jobs/${id}`, project)),

  uploadAttachment: (
    file: UploadAsset,
    onProgress?: (percent: number) => void,
    signal?: AbortSignal,
  ): Promise<UploadedFile> =>
    fileOf(
      uploadImageMultipart('/jobs/attachments', file, 'project', onProgress, undefined, signal),
    ),

  /** Gives the project's whole list of notes. */
  addClarification: (id: string, text: string) =>
    bodyOf(api.post<JobClarification[]>(path`/jobs/${id}/clarifications`, { text })),

  matchingServices: (id: string) =>
    bodyOf(api.get<MatchingService[]>(path`/jobs/${id}/matching-services`)),
  inviteSeller: (id: string, freelancerId: string, serviceId?: string | null) =>
    bodyOf(
      api.post<{ invites_left: number }>(path`/jobs/${id}/invitations`, {
        freelancer_id: freelancerId,
        service_id: serviceId ?? null,
      }),
    ),

  close: async (
    id: string,
    { reason, note }: { reason?: CloseReason | null; note?: string } = {},
  ): Promise<void> => {
    await api.post(path`/jobs/${id}/close`, {
      close_reason: reason ?? null,
      close_note: (reason && note) || null,
    });
  },
  stillHiring: (id: string) => bodyOf(api.get<StillHiring>(path`/jobs/${id}/still-hiring`)),
  keepOpen: (id: string) => bodyOf(api.post<StillHiring>(path`/jobs/${id}/keep-open`)),
  remove: async (id: string): Promise<void> => {
    await api.delete(path`/jobs/${id}`);
  },

  intentGate: () => bodyOf(api.get<IntentGate>('/jobs/intent-gate')),
  budgetHint: (category: string) =>
    bodyOf(api.get<PriceHint>('/jobs/budget-hint', { params: { category } })),
  precheck: (draft: ProjectDraftCheck) =>
    bodyOf(api.post<{ items: BilingualFinding[] }>('/jobs/precheck', draft)),

  getMyJobs: (query: { page?: number; page_size?: number } = {}) =>
    withListsOf(
      bodyOf(api.get<JobPage & { total: number }>('/jobs/my/posted', { params: query })),
      'jobs',
    ),
};
