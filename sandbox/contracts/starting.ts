/** How a contract begins, and what happens when one of its milestones was paid for. */
import type { Milestone } from '@/core/records/projects';
import { openThread, postMessage, type Thread, threads } from '../conversations';
import { type ContractRow, contracts, type JobRow, type ProposalRow } from '../marketplace';
import type { PaymentRow } from '../money/payments';
import { DAY_MS, type World } from '../world';
import { holdMoney } from './money';

const REVISIONS = 3;

interface Hire {
  job: JobRow;
  proposal: ProposalRow;
  /** Has arrived, and is what the contract is worth. */
  payment: PaymentRow;
}

/** The buyer hired somebody and paid: one milestone over the whole amount, which nobody has begun yet. */
export function startContract(world: World, { job, proposal, payment }: Hire): ContractRow {
  const id = world.id();
  const due = job.deadline ?? (job.delivery_days && world.iso(job.delivery_days * DAY_MS)) ?? null;
  const milestone = newMilestone(world, {
    title: job.title,
    amount: payment.amount,
    order: 1,
    due_date: due || null,
  });
  const contract = contracts(world).add({
    id,
    title: job.title,
    public_ref: `NVL-${id.slice(0, 8).toUpperCase()}`,
    status: 'active',
    awaiting_funding: false,
    client_id: job.client_id,
    freelancer_id: proposal.freelancer_id,
    job_id: job.id,
    total_amount: payment.amount,
    amount_paid: 0,
    started_at: world.iso(),
    deadline: due || null,
    frozen_at: null,
    milestones: [milestone],
  });
  tellContract(world, contract, 'contract_created', {
    job_title: job.title,
    contract_ref: contract.public_ref,
    total_amount: contract.total_amount,
  });
  fundMilestone(world, contract, milestone, payment);
  return contract;
}

export const newMilestone = (
  world: World,
  given: Pick<Milestone, 'title' | 'amount' | 'order'> & Partial<Milestone>,
): Milestone => ({
  id: world.id(),
  description: '',
  status: 'pending',
  escrow_status: null,
  pending_escrow_id: null,
  blocked_reason: null,
  due_date: null,
  days_overdue: null,
  late_cancel_reason: null,
  late_cancel_available_at: null,
  submission_note: null,
  deliverables: [],
  feedback: null,
  auto_release_at: null,
  revisions_left: REVISIONS,
  ...given,
});

/** The money has arrived: it is held for the seller, who may begin. Whoever calls tells people by notice. */
export function fundMilestone(
  world: World,
  contract: ContractRow,
  milestone: Milestone,
  payment: PaymentRow,
): void {
  Object.assign(milestone, { escrow_status: 'funded', pending_escrow_id: null });
  payment.escrow_status = 'funded';
  holdMoney(world, contract, milestone, payment);
  tellContract(world, contract, 'milestone_funded', {
    milestone_title: milestone.title,
    amount: payment.amount,
  });
}

const chatOfContract = (world: World, contract: ContractRow): Thread =>
  threads(world).find((one) => one.contract_id === contract.id) ??
  openThread(world, 'contract', [contract.client_id, contract.freelancer_id], {
    contract_id: contract.id,
    job_id: contract.job_id,
  });

/** Writes the event's line into the contract's own chat. */
export function tellContract(
  world: World,
  contract: ContractRow,
  event: string,
  params: Record<string, unknown> = {},
): void {
  postMessage(world, chatOfContract(world, contract), {
    sender_id: null,
    content: '',
    attachments: [{ type: 'contract_event', event, params }],
  });
}
