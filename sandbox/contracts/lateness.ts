/** When a buyer may end a contract alone, because paid work did not come. */
import type { Milestone } from '@/core/records/projects';
import type { ContractRow } from '../marketplace';
import { DAY_MS } from '../world';

const PATIENCE_MS = 7 * DAY_MS;

const WORKED_ON = ['in_progress', 'submitted', 'revision_requested'];

/** Null while nothing is late; what was delivered once is not. */
export function daysOverdue({ due_date, status }: Milestone, now: number): number | null {
  const lateMs = now - Date.parse(due_date ?? '');
  if (!(lateMs > 0) || !['pending', 'in_progress'].includes(status)) return null;
  return Math.max(1, Math.floor(lateMs / DAY_MS));
}

type LateCancelState =
  | { isOpen: true }
  | { isOpen: false; from: string }
  | { isOpen: false; reason: 'frozen' | 'disputed' | 'other_work_active' };

/** Null where there is no talk of it. */
export function lateCancelState(
  contract: ContractRow,
  milestone: Milestone,
  now: number,
): LateCancelState | null {
  if (milestone.escrow_status === 'disputed') return { isOpen: false, reason: 'disputed' };
  const isWaitedFor = milestone.status === 'in_progress' && milestone.escrow_status === 'funded';
  if (!isWaitedFor || daysOverdue(milestone, now) === null) return null;
  if (contract.frozen_at) return { isOpen: false, reason: 'frozen' };
  const opensAt = Date.parse(milestone.due_date ?? '') + PATIENCE_MS;
  if (opensAt > now) return { isOpen: false, from: new Date(opensAt).toISOString() };
  const hasOtherWork = contract.milestones.some(
    (one) =>
      one.id !== milestone.id && one.escrow_status === 'funded' && WORKED_ON.includes(one.status),
  );
  return hasOtherWork ? { isOpen: false, reason: 'other_work_active' } : { isOpen: true };
}
