import type { Job, ProposalStatus } from '@/core/records/projects';
import { t } from '@/core/words';
import type { PillTone } from '@/ui/Pill';
import {
  awaitingPaymentContractId,
  awaitingPaymentLabel,
  hasHired,
  isAwaitingFirstPayment,
} from '../awaitingPayment';
import { proposalsShown } from '../jobTexts';

const WITHDRAWABLE: readonly ProposalStatus[] = ['pending', 'shortlisted'];

/** Where the project stands, for everybody; an open one needs no word for it. */
export function standingPill(
  job: Job,
  isPaying: boolean,
): { label: string; tone: PillTone } | null {
  if (job.status === 'pending_review') {
    return { label: t('قيد المراجعة', 'Under review'), tone: 'warning' };
  }
  if (isAwaitingFirstPayment(job))
    return { label: awaitingPaymentLabel(isPaying), tone: 'warning' };
  // A list of open projects need not say so of each.
  const isOpen = !job.status || job.status === 'open';
  return isOpen ? null : { label: t('مغلق', 'Closed'), tone: 'danger' };
}

export function takesClarifications({ status }: Pick<Job, 'status'>): boolean {
  return status === 'open' || status === 'in_progress';
}

type OwnerStep =
  | { kind: 'pay'; contractId: string }
  | { kind: 'proposals'; count: number }
  | { kind: 'contracts' }
  | null;

/** What the page offers its buyer; null while nobody has answered. */
export function ownerStep(job: Job, isPaying: boolean): OwnerStep {
  const contractId = awaitingPaymentContractId(job);
  if (contractId && !isPaying) return { kind: 'pay', contractId };
  const count = proposalsShown(job);
  if (count > 0) return { kind: 'proposals', count };
  // The server may count only the proposals that still wait for an answer.
  return hasHired(job) || contractId ? { kind: 'contracts' } : null;
}

/** How a visitor stands to an open project. */
export type VisitorStanding =
  | { kind: 'applied'; status: ProposalStatus; canWithdraw: boolean }
  /** In this visit; the project doesn't tell of it yet. */
  | { kind: 'sent' }
  | { kind: 'full' }
  | { kind: 'free' };

export function visitorStanding(
  { my_proposal: own, accepting_proposals }: Pick<Job, 'my_proposal' | 'accepting_proposals'>,
  sentNow: boolean,
): VisitorStanding {
  if (own) {
    return { kind: 'applied', status: own.status, canWithdraw: WITHDRAWABLE.includes(own.status) };
  }
  if (sentNow) return { kind: 'sent' };
  return { kind: accepting_proposals === false ? 'full' : 'free' };
}
