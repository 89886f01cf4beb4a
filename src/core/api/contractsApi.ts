import type { PayUrl } from '../records/money';
import type { CheckoutProvider } from '../records/orders';
import type { Contract, Milestone, ScopeChange } from '../records/projects';
import { api, bodyOf, entityOf } from './client';
import { path } from './path';
import { withListsOf } from './tidyAnswer';

export type ContractPage = { contracts: Contract[]; page: number; total_pages: number };
export type ContractFilter = 'active' | 'completed' | 'disputed' | 'cancelled';
export type ExtraWork = { title: string; amount: number; description?: string };

export const contractsApi = {
  getMy: (query: { status?: ContractFilter; page?: number; page_size?: number } = {}) =>
    withListsOf(bodyOf(api.get<ContractPage>('/contracts/my', { params: query })), 'contracts'),
  getById: async (id: string) => entityOf<Contract>(api.get(path`/contracts/${id}`)),
  cancel: async (id: string, reason: string) =>
    entityOf<Contract>(api.post(path`/contracts/${id}/cancel`, { reason })),

  /** With a source milestone, its budget pays for the new ones. */
  addMilestones: async (id: string, milestones: ExtraWork[], takeFromMilestoneId?: string) =>
    entityOf<Contract>(
      api.post(path`/contracts/${id}/milestones`, {
        milestones,
        ...(takeFromMilestoneId ? { take_from_milestone_id: takeFromMilestoneId } : {}),
      }),
    ),
  deleteMilestone: async (milestoneId: string): Promise<void> => {
    await api.delete(path`/contracts/milestones/${milestoneId}`);
  },
  startMilestone: async (milestoneId: string) =>
    entityOf<Milestone>(api.post(path`/contracts/milestones/${milestoneId}/start`)),
  submitMilestone: async (
    milestoneId: string,
    submission: { submission_note?: string; deliverables: string[] },
  ) => entityOf<Milestone>(api.post(path`/contracts/milestones/${milestoneId}/submit`, submission)),
  reviewMilestone: async (
    milestoneId: string,
    review: { action: 'approve' | 'request_revision'; feedback?: string },
  ) => entityOf<Milestone>(api.post(path`/contracts/milestones/${milestoneId}/review`, review)),
  /** The contract is cancelled with it; what the answer tells of that is the server's affair. */
  lateCancelMilestone: (milestoneId: string): Promise<unknown> =>
    bodyOf(api.post(path`/contracts/milestones/${milestoneId}/late-cancel`)),
  openMilestoneDispute: async (
    milestoneId: string,
    dispute: { reason: string; description: string },
  ): Promise<void> => {
    await api.post(path`/disputes/milestones/${milestoneId}`, dispute);
  },

  listScopeChanges: (id: string) =>
    withListsOf(
      bodyOf(
        api.get<{ changes: ScopeChange[]; contract_total: number }>(
          path`/contracts/${id}/scope-changes`,
        ),
      ),
      'changes',
    ),
  createScopeChange: (id: string, change: ExtraWork): Promise<unknown> =>
    bodyOf(api.post(path`/contracts/${id}/scope-changes`, change)),
  acceptScopeChange: (changeId: string): Promise<unknown> =>
    bodyOf(api.post(path`/contracts/scope-changes/${changeId}/accept`)),
  declineScopeChange: (changeId: string, reason?: string): Promise<unknown> =>
    bodyOf(api.post(path`/contracts/scope-changes/${changeId}/decline`, reason ? { reason } : {})),
  withdrawScopeChange: (changeId: string): Promise<unknown> =>
    bodyOf(api.post(path`/contracts/scope-changes/${changeId}/withdraw`)),

  fundMilestone: (milestoneId: string, provider: CheckoutProvider) =>
    bodyOf(
      api.post<{ payment_redirect_url?: PayUrl; already_paid?: boolean }>('/payments/escrow/fund', {
        milestone_id: milestoneId,
        provider,
        mobile: true,
      }),
    ),
  cancelPendingEscrow: async (escrowId: string): Promise<void> => {
    await api.post(path`/payments/escrow/${escrowId}/cancel`);
  },
};
