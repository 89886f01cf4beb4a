/** How a contract's total is split into milestones. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Milestone } from '@/core/records/projects';
import { amount, group, listOf, optional, read, text } from '../fields';
import type { ContractRow } from '../marketplace';
import { refuse } from '../refusals';
import type { World } from '../world';
import { contractFor, milestoneFor, mustBeActive } from './life';
import { contractView } from './reading';
import { newMilestone } from './starting';
import { announce, notifyAbout } from './talk';
import { milestoneMoved } from './tooLate';

export const MIN_MILESTONE_IQD = 5000;

/** What a new milestone is made of, also as extra work. */
export const EXTRA = {
  title: text({ min: 3, max: 200 }),
  amount: amount({ min: MIN_MILESTONE_IQD }),
  description: optional(text({ max: 2000 })),
};

/**
 * Leaves total_amount alone, so the caller must first make sure that the contract covers the
 * amount.
 */
export function addMilestone(
  world: World,
  contract: ContractRow,
  given: { title: string; amount: number; description?: string | null },
): void {
  // Counts on from the highest order, not the length: after a deletion, orders 1 and 3 give 4,
  // where the length would give 3 again. The 0 makes the first one 1 in an empty list.
  const order = Math.max(0, ...contract.milestones.map((one) => one.order)) + 1;
  const { title, description } = given;
  contract.milestones.push(
    newMilestone(world, {
      title: title.trim(),
      description: description?.trim() ?? '',
      amount: given.amount,
      order,
    }),
  );
}

/**
 * A refunded milestone is pending again, but its escrow_status is `refunded`, so it doesn't count
 * as untouched.
 */
const isUntouched = ({ status, escrow_status }: Milestone) =>
  status === 'pending' && escrow_status === null;

function removeMilestone(contract: ContractRow, milestone: Milestone): void {
  contract.milestones = contract.milestones.filter((one) => one !== milestone);
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/contracts/:id/milestones', (request) => split(world, request));

  app.delete('/contracts/milestones/:id', (request, reply) => {
    const found = milestoneFor(world, request);
    // The seller is refused before the contract's status is looked at.
    mustBeActive(found, 'client');
    if (!isUntouched(found.milestone)) throw milestoneMoved(found.milestone);
    removeMilestone(found.contract, found.milestone);
    notifyAbout(world, found.contract, found.other, 'milestone_deleted');
    reply.code(204).send();
  });
}

/** The total stays: the money comes from what no milestone holds, the rest out of one of them. */
function split(world: World, request: FastifyRequest) {
  const found = contractFor(world, request);
  const { contract, side, other } = found;
  mustBeActive(found, 'client');
  const input = read(request.body, {
    milestones: listOf(group(EXTRA), { min: 1 }),
    take_from_milestone_id: optional(text()),
  });
  const sum = (list: readonly { amount: number }[]) =>
    list.reduce((total, one) => total + one.amount, 0);
  // With a total of 100000 and milestones of 80000, 20000 is free; asking for 50000 leaves 30000
  // missing. The floor of 0 keeps milestones that exceed the total from adding to what is missing.
  const free = Math.max(0, contract.total_amount - sum(contract.milestones));
  const missing = sum(input.milestones) - free;
  if (missing > 0) {
    const source = contract.milestones.find((one) => one.id === input.take_from_milestone_id);
    if (!source) throw tooMuch();
    if (!isUntouched(source)) throw milestoneMoved(source);
    const left = source.amount - missing;
    // For 30000 missing, a source of 40000 keeps 10000, one of 30000 is removed, and one of 33000
    // is refused because 3000 is below the minimum. Every refusal comes before the first change,
    // so a refused split leaves the contract as it was.
    if (left < 0 || (left > 0 && left < MIN_MILESTONE_IQD)) throw tooMuch();
    if (left === 0) removeMilestone(contract, source);
    else source.amount = left;
  }
  // Added one at a time, so each takes the order after the one before it.
  for (const one of input.milestones) {
    addMilestone(world, contract, one);
    announce(world, contract, 'scope_added', [other], {
      milestone_title: one.title.trim(),
      amount: one.amount,
      new_total: contract.total_amount,
    });
  }
  return contractView(world, contract, side);
}

const tooMuch = () =>
  refuse(
    422,
    'لا يكفي المبلغ المتبقي من العقد لهذه المرحلة.',
    'What is left of the contract does not cover this milestone.',
  );
