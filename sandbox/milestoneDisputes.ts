/** What a dispute does to its milestone. */
import type { MilestoneStatus } from '@/core/records/projects';
import { postMessage, threads } from './conversations';
import { type ContractRow, contracts, type DisputeRow } from './marketplace';
import { book, bookEarning } from './money/ledger';
import { notify } from './notifications';
import type { World } from './world';

const PREVIEW_LENGTH = 200;

export const DISPUTABLE: readonly MilestoneStatus[] = [
  'in_progress',
  'submitted',
  'revision_requested',
];

export function milestoneBehind(world: World, id: string | null) {
  const contract = contracts(world).find((one) => one.milestones.some((step) => step.id === id));
  const milestone = contract?.milestones.find((step) => step.id === id);
  return contract && milestone ? { contract, milestone } : null;
}

function tellContract(
  world: World,
  contract: ContractRow,
  event: string,
  params: Record<string, unknown>,
): void {
  const thread = threads(world).find((one) => one.contract_id === contract.id);
  if (thread)
    postMessage(world, thread, {
      sender_id: null,
      content: '',
      attachments: [{ type: 'contract_event', event, params }],
    });
}

export function disputeMilestone(world: World, dispute: DisputeRow): void {
  const found = milestoneBehind(world, dispute.milestone_id);
  if (!found) return;
  const { contract, milestone } = found;
  Object.assign(milestone, { status: 'disputed', escrow_status: 'disputed' });
  tellContract(world, contract, 'milestone_dispute_opened', {
    milestone_title: milestone.title,
    initiated_by_role: dispute.initiated_by,
    reason: dispute.reason,
    description_preview: dispute.description.slice(0, PREVIEW_LENGTH),
  });
  const isBuyer = dispute.initiated_by === 'client';
  notify(world, isBuyer ? contract.freelancer_id : contract.client_id, {
    type: 'dispute_opened',
    title: ['فُتح نزاع على مرحلة', 'A dispute was opened on a milestone'],
    message: ['اكتب روايتك خلال ٤٨ ساعة.', 'Tell your side within 48 hours.'],
    link_type: 'contract',
    link_id: contract.id,
  });
}

export function settleMilestone(world: World, dispute: DisputeRow): void {
  const found = milestoneBehind(world, dispute.milestone_id);
  if (!found) return;
  const { contract, milestone } = found;
  if (contract.status === 'disputed') contract.status = 'active';
  const outcome = dispute.status.replace('resolved_', '');
  if (outcome === 'cancelled') {
    Object.assign(milestone, { status: dispute.status_before, escrow_status: 'funded' });
    return;
  }
  const amount = Number(milestone.amount);
  const refund = outcome === 'refund' ? amount : (dispute.split_refund_amount ?? 0);
  const isRefund = outcome === 'refund';
  Object.assign(milestone, {
    status: isRefund ? 'pending' : 'paid',
    escrow_status: isRefund ? 'refunded' : 'released',
  });
  contract.amount_paid -= refund;
  const description = `Nuvel escrow for milestone: ${milestone.title}`;
  if (refund > 0)
    book(world, {
      user_id: contract.client_id,
      transaction_type: 'escrow_refund',
      direction: 'in',
      amount: refund,
      description,
    });
  if (amount > refund)
    bookEarning(world, {
      user_id: contract.freelancer_id,
      transaction_type: 'escrow_release',
      amount: amount - refund,
      description,
    });
  tellContract(world, contract, 'milestone_dispute_resolved', {
    milestone_title: milestone.title,
    outcome,
    amount: amount - refund,
    ...(outcome === 'split' && { refund_amount: refund }),
  });
  for (const personId of [contract.client_id, contract.freelancer_id])
    notify(world, personId, {
      type: 'dispute_resolved',
      title: ['حُسم النزاع', 'The dispute is resolved'],
      message: ['اقرأ القرار في صفحة العقد.', 'Read the decision on the contract page.'],
      link_type: 'contract',
      link_id: contract.id,
    });
}
