import type { Job } from '@/core/records/projects';
import { awaitingPaymentContractId } from '../awaitingPayment';

/** What the buyer can do with a project of theirs, the most urgent first. */
export type MyJobAction = 'pay' | 'edit' | 'close' | 'delete';

export function myJobActions(job: Job, isPaying: boolean): MyJobAction[] {
  const canEdit = job.can_edit === true;
  const isOpen = job.status === 'open';
  const offered: Record<MyJobAction, boolean> = {
    pay: awaitingPaymentContractId(job) !== null && !isPaying,
    edit: canEdit,
    close: isOpen,
    delete: isOpen && canEdit,
  };
  return (['pay', 'edit', 'close', 'delete'] as const).filter((action) => offered[action]);
}
