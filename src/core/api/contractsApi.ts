import type { CheckoutProvider } from '../records/orders';
import type { Contract, Milestone, ScopeChange } from '../records/projects';
import { api, unwrapEntity } from './client';
import { path } from './path';

export type ContractPage = { contracts: Contract[]; page: number; total_pages: number };
export type ContractFilter = 'active' | 'completed' | 'disputed' | 'cancelled';
export type ExtraWork = { title: string; amount: number; description?: string };

export const contractsApi = {
  getMy: async (query: { status?: ContractFilter; page?: number; page_size?: number } = {}) =>
    (await api.get<ContractPage>('/contracts/my', { params: query })).data,
  getById: async (id: string) =>
    unwrapEntity<Contract>((await api.get(path`/contracts/${id}`)).data),
  cancel: async (id: string, reason: string) =>
    unwrapEntity<Contract>((await api.post(path`/contracts/${id}/cancel`, { reason })).data),

  /** With a source milestone, its budget pays for the new ones. */
  addMilestones: async (id: string, milestones: ExtraWork[], takeFromMilestoneId?: string) =>
    unwrapEntity<Contract>(
      (
        await api.post(path`/contracts/${id}/milestones`, {
          milestones,
          ...(takeFromMilestoneId ? { take_from_milestone_id: takeFromMilestoneId } : {}),
        })
      ).data,
    ),
  deleteMilestone: async (milestoneId: string): Promise<void> => {
    await api.delete(path`/contracts/milestones/${milestoneId}`);
  },
  startMilestone: async (milestoneId: string) =>
    unwrapEntity<Milestone>(
      (await api.post(path`/contracts/milestones/${milestoneId}/start`)).data,
    ),
  submitMilestone: async (
    milestoneId: string,
    submission: { submission_note?: string; deliverables: string[] },
  ) =>
    unwrapEntity<Milestone>(
      (await api.post(path`/contracts/milestones/${milestoneId}/submit`, submission)).data,
    ),
  reviewMilestone: async (
    milestoneId: string,
    review: { action: 'approve' | 'request_revision'; feedback?: string },
  ) =>
    unwrapEntity<Milestone>(
      (await api.post(path`/contracts/milestones/${milestoneId}/review`, review)).data,
    ),
  lateCancelMilestone: async (milestoneId: string) =>
    unwrapEntity<unknown>(
      (await api.post(path`/contracts/milestones/${milestoneId}/late-cancel`)).data,
    ),
  openMilestoneDispute: async (
    milestoneId: string,
    dispute: { reason: string; description: string },
  ): Promise<void> => {
    await api.post(path`/disputes/milestones/${milestoneId}`, dispute);
  },

  listScopeChanges: async (id: string) =>
    (
      await api.get<{ changes: ScopeChange[]; contract_total: number }>(
        path`/contracts/${id}/scope-changes`,
      )
    ).data,
  createScopeChange: async (id: string, change: ExtraWork): Promise<unknown> =>
    (await api.post(path`/contracts/${id}/scope-changes`, change)).data,
  acceptScopeChange: async (changeId: string): Promise<unknown> =>
    (await api.post(path`/contracts/scope-changes/${changeId}/accept`)).data,
  declineScopeChange: async (changeId: string, reason?: string): Promise<unknown> =>
    (await api.post(path`/contracts/scope-changes/${changeId}/decline`, reason ? { reason } : {}))
      .data,
  withdrawScopeChange: async (changeId: string): Promise<unknown> =>
    (await api.post(path`/contracts/scope-changes/${changeId}/withdraw`)).data,

  fundMilestone: async (milestoneId: string, provider: CheckoutProvider) =>
    (
      await api.post<{ payment_redirect_url?: string; already_paid?: boolean }>(
        '/payments/escrow/fund',
        { milestone_id: milestoneId, provider, mobile: true },
      )
    ).data,
  cancelPendingEscrow: async (escrowId: string): Promise<void> => {
    await api.post(path`/payments/escrow/${escrowId}/cancel`);
  },
};
