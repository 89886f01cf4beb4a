/** A contract's life: who may do what, and from where. */
import type { FastifyRequest } from 'fastify';
import type { OrderParty } from '@/core/records/orders';
import type { Milestone, MilestoneAction, MilestoneStatus } from '@/core/records/projects';
import { type ContractRow, contracts, jobs, milestoneBehind } from '../marketplace';
import { notAllowed, notFound } from '../refusals';
import { type Account, mustBeSignedIn, type World } from '../world';
import { lateCancelState } from './lateness';
import { releaseMoney } from './money';
import type { ContractNews } from './notices';
import { announce, bothOf } from './talk';
import { contractOver, milestoneMoved } from './tooLate';

export const IN_WORK: readonly MilestoneStatus[] = ['in_progress', 'revision_requested'];
/** The seller has begun what the buyer paid for. */
export const BEGUN: readonly MilestoneStatus[] = [...IN_WORK, 'submitted'];

const isFunded = ({ escrow_status }: Milestone) => escrow_status === 'funded';

interface Step {
  by: OrderParty | 'either';
  isOpen: (milestone: Milestone, contract: ContractRow, now: number) => boolean;
}

const STEPS: Record<MilestoneAction, Step> = {
  fund: {
    by: 'client',
    isOpen: (one) => one.status === 'pending' && !isPaid(one),
  },
  start: {
    by: 'freelancer',
    isOpen: (one) => one.status === 'pending' && isFunded(one),
  },
  submit: {
    by: 'freelancer',
    isOpen: (one) => IN_WORK.includes(one.status) && isFunded(one),
  },
  approve: {
    by: 'client',
    isOpen: (one) => one.status === 'submitted' && isFunded(one),
  },
  request_revision: {
    by: 'client',
    isOpen: (one) => one.status === 'submitted' && isFunded(one) && (one.revisions_left ?? 0) > 0,
  },
  dispute: {
    by: 'either',
    isOpen: (one) => BEGUN.includes(one.status) && isFunded(one),
  },
  late_cancel: {
    by: 'client',
    isOpen: (one, contract, now) => lateCancelState(contract, one, now)?.isOpen === true,
  },
};

/** Its money is with the platform, or has left it for the seller. */
export const isPaid = ({ escrow_status }: Milestone) =>
  escrow_status !== null && ['funded', 'released', 'disputed'].includes(escrow_status);

export function actionsOf(
  world: World,
  contract: ContractRow,
  milestone: Milestone,
  side: OrderParty,
): MilestoneAction[] {
  if (contract.status !== 'active') return [];
  return (Object.keys(STEPS) as MilestoneAction[]).filter((name) => {
    const step = STEPS[name];
    return [side, 'either'].includes(step.by) && step.isOpen(milestone, contract, world.now());
  });
}

interface Party {
  me: Account;
  contract: ContractRow;
  side: OrderParty;
  /** The id of the one on the other side. */
  other: string;
}

export function partyIn(request: FastifyRequest, contract: ContractRow | undefined): Party {
  const me = mustBeSignedIn(request);
  if (contract?.client_id === me.id)
    return { me, contract, side: 'client', other: contract.freelancer_id };
  if (contract?.freelancer_id === me.id)
    return { me, contract, side: 'freelancer', other: contract.client_id };
  throw notFound();
}

const idIn = (request: FastifyRequest) => (request.params as { id: string }).id;

/** The contract behind `:id`, for its two people; nobody else learns that it exists. */
export const contractFor = (world: World, request: FastifyRequest): Party =>
  partyIn(request, contracts(world).get(idIn(request)));

export function milestoneFor(
  world: World,
  request: FastifyRequest,
  id = idIn(request),
): Party & { milestone: Milestone } {
  const found = milestoneBehind(world, id);
  const party = partyIn(request, found?.contract);
  if (!found) throw notFound();
  return { ...party, milestone: found.milestone };
}

/** Who takes the step, on which milestone; refused for the wrong side and at the wrong time. */
export function takeStep(world: World, request: FastifyRequest, name: MilestoneAction) {
  const found = milestoneFor(world, request);
  const { by } = STEPS[name];
  if (by !== 'either' && by !== found.side) throw notAllowed();
  mustBeActive(found);
  if (!actionsOf(world, found.contract, found.milestone, found.side).includes(name))
    throw milestoneMoved(found.milestone);
  return found;
}

/** Only while the contract runs, and only for that side. */
export function mustBeActive({ contract, side }: Party, by?: OrderParty): void {
  if (by && by !== side) throw notAllowed();
  if (contract.status !== 'active') throw contractOver(contract);
}

interface Payout {
  news: ContractNews;
  to: string[];
  /** What a split gives back to the buyer. */
  refund?: number;
  told?: Record<string, unknown>;
}

/** The money goes out to the seller; with the last of it the contract is complete. */
export function payMilestone(
  world: World,
  { contract, milestone }: { contract: ContractRow; milestone: Milestone },
  { news, to, refund = 0, told }: Payout,
): void {
  Object.assign(milestone, { status: 'paid', escrow_status: 'released', auto_release_at: null });
  releaseMoney(world, contract, milestone, { refund });
  announce(world, contract, news, to, {
    milestone_title: milestone.title,
    amount: milestone.amount - refund,
    ...told,
  });
  if (contract.status !== 'active' || contract.milestones.some(({ status }) => status !== 'paid'))
    return;
  endContract(world, contract, 'completed');
  announce(world, contract, 'contract_completed', bothOf(contract), {
    contract_title: contract.title,
  });
}

export function endContract(
  world: World,
  contract: ContractRow,
  status: 'completed' | 'cancelled',
): void {
  contract.status = status;
  endWait(world, contract);
  const job = jobs(world).get(contract.job_id);
  if (job) job.status = status;
}

/** The project no longer waits for its first payment. */
export function endWait(world: World, contract: ContractRow): void {
  contract.awaiting_funding = false;
  const job = jobs(world).get(contract.job_id);
  if (job?.awaiting_payment_contract_id === contract.id)
    Object.assign(job, { awaiting_first_payment: false, awaiting_payment_contract_id: null });
}
