import type { AxiosResponse } from 'axios';
import type { PayUrl } from '../records/money';
import type { CheckoutProvider } from '../records/orders';
import type { Proposal, ProposalStatus } from '../records/projects';
import { t } from '../words';
import { api, bodyOf, entityOf } from './client';
import { path } from './path';
import { withListsOf } from './tidyAnswer';

export type ProposalPage = { proposals: Proposal[]; page: number; total_pages: number };

export type ProposalDraft = {
  cover_letter: string;
  bid_amount: number;
  /** One answer for each of the project's questions, in order. */
  screening_answers?: string[];
  estimated_duration?: string;
  attachments?: string[];
};

export type ProposalSort = 'best_match' | 'newest' | 'bid_low' | 'bid_high' | 'rating' | 'delivery';

/** Of a project or a seller's account that is gone, the server tells nothing. */
const withParties = (proposal: Proposal): Proposal => ({
  ...proposal,
  job: proposal.job ?? { id: '', title: t('مشروع', 'Project'), status: 'closed' },
  freelancer: proposal.freelancer ?? { ...NO_SELLER, first_name: t('بائع', 'Seller') },
});

const NO_SELLER = { id: '', username: '', last_name: '', avg_rating: 0, jobs_completed: null };

const oneOf = async (answer: Promise<AxiosResponse<unknown>>) =>
  withParties(await entityOf<Proposal>(answer));

async function pageOf(answer: Promise<AxiosResponse<ProposalPage>>): Promise<ProposalPage> {
  const page = await withListsOf(bodyOf(answer), 'proposals');
  return { ...page, proposals: page.proposals.map(withParties) };
}

export const proposalsApi = {
  submit: (jobId: string, proposal: ProposalDraft) =>
    oneOf(api.post(path`/proposals/jobs/${jobId}`, proposal)),
  getMyProposals: (query: { status?: ProposalStatus; page?: number; page_size?: number } = {}) =>
    pageOf(api.get('/proposals/my', { params: query })),
  update: (
    id: string,
    changes: Partial<Omit<ProposalDraft, 'screening_answers' | 'estimated_duration'>> & {
      estimated_duration?: string | null;
    },
  ) => oneOf(api.put(path`/proposals/${id}`, changes)),
  withdraw: async (id: string): Promise<void> => {
    await api.post(path`/proposals/${id}/withdraw`);
  },
  getJobProposals: async (
    jobId: string,
    query: { page?: number; page_size?: number; sort_by?: ProposalSort } = {},
  ): Promise<ProposalPage> => {
    const page = await pageOf(api.get(path`/proposals/jobs/${jobId}/list`, { params: query }));
    // They may leave out the project that was asked for.
    const withId = (row: Proposal) => ({ ...row, job: { ...row.job, id: jobId } });
    return { ...page, proposals: page.proposals.map(withId) };
  },
  getById: (id: string) => oneOf(api.get(path`/proposals/${id}`)),
  respond: async (id: string, status: 'shortlisted' | 'rejected'): Promise<void> => {
    await api.post(path`/proposals/${id}/respond`, { status });
  },
  requestUpdate: async (id: string, note?: string): Promise<void> => {
    await api.post(path`/proposals/${id}/request-update`, { note: note || null });
  },

  /** Refused with 409 "hire_price_changed" when the bid is no longer the one that the buyer saw. */
  hire: (
    id: string,
    hiring: { provider: CheckoutProvider; expectedAmount: number; expectedUpdatedAt?: string },
  ) =>
    bodyOf(
      api.post<{ payment_redirect_url: PayUrl }>(path`/proposals/${id}/hire`, {
        provider: hiring.provider,
        mobile: true,
        expected_amount: hiring.expectedAmount,
        ...(hiring.expectedUpdatedAt ? { expected_updated_at: hiring.expectedUpdatedAt } : {}),
      }),
    ),
};
