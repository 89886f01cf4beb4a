/*
 * Answers the two read routes for contracts and shapes stored rows for the person asking. Both
 * views start from headOf, which swaps ids for people and a job; the list then adds counts, while
 * the single contract adds its milestones in full. Actions and lateness depend on the reader's
 * side and the clock, so they are worked out on each read and never written back to the row.
 */
import type { FastifyInstance } from 'fastify';
import type { OrderParty } from '@/core/records/orders';
import type { Contract, Milestone } from '@/core/records/projects';
import { oneOf, optional, pageNumber, pageOf, pageSize, read } from '../fields';
import { type ContractRow, contracts, jobs } from '../marketplace';
import { accounts, mustBeSignedIn, personRef, type World } from '../world';
import { daysOverdue, lateCancelState } from './lateness';
import { actionsOf, contractFor } from './life';

export function milestoneView(
  world: World,
  contract: ContractRow,
  milestone: Milestone,
  side: OrderParty,
): Milestone {
  const late = lateCancelState(contract, milestone, world.now());
  // The stored milestone is spread first because newMilestone keeps null in the lateness fields;
  // spread last, those nulls would hide the computed values.
  return {
    ...milestone,
    available_actions: actionsOf(world, contract, milestone, side),
    days_overdue: daysOverdue(milestone, world.now()),
    late_cancel_reason: late && 'reason' in late ? late.reason : null,
    late_cancel_available_at: late && 'from' in late ? late.from : null,
  };
}

/** What a list shows, too. */
function headOf(world: World, contract: ContractRow): Contract {
  // Everything not named here reaches the reader, so a private field added to ContractRow must be
  // taken out too.
  const { client_id, freelancer_id, job_id, milestones: _milestones, ...shown } = contract;
  const named = (id: string) => {
    const person = accounts(world).get(id);
    return person ? personRef(person) : { id, username: '', first_name: '', last_name: '' };
  };
  // A contract that has ended shows false here, whatever its stored flag says.
  return {
    ...shown,
    awaiting_funding: contract.awaiting_funding && contract.status === 'active',
    client: named(client_id),
    freelancer: named(freelancer_id),
    job: { id: job_id, title: jobs(world).get(job_id)?.title ?? contract.title },
  };
}

/** A contract as one of its two people sees it. */
export const contractView = (world: World, contract: ContractRow, side: OrderParty): Contract => ({
  ...headOf(world, contract),
  milestones: contract.milestones.map((one) => milestoneView(world, contract, one, side)),
});

const rowView = (world: World, contract: ContractRow): Contract => ({
  ...headOf(world, contract),
  milestone_count: contract.milestones.length,
  completed_milestones: contract.milestones.filter(({ status }) => status === 'paid').length,
});

/** A contract goes on while the staff decide about one of its milestones. */
const isIn = (status: string) => (contract: ContractRow) =>
  contract.status === status ||
  (status === 'disputed' && contract.milestones.some((one) => one.status === 'disputed'));

export function register(app: FastifyInstance, world: World): void {
  app.get('/contracts/my', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(
      request.query,
      {
        status: optional(oneOf('active', 'completed', 'disputed', 'cancelled')),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    // A contract with one disputed milestone can be listed under both `active` and `disputed`.
    // Start times compare as ISO text, newest first, and paging has to come after this sort.
    const mine = contracts(world)
      .filter((one) => [one.client_id, one.freelancer_id].includes(me.id))
      .filter(input.status ? isIn(input.status) : () => true)
      .sort((a, b) => b.started_at.localeCompare(a.started_at));
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return { contracts: rows.map((one) => rowView(world, one)), ...paging };
  });

  // Fastify prefers the fixed path, so `my` is not taken for an id here.
  app.get('/contracts/:id', (request) => {
    const { contract, side } = contractFor(world, request);
    return contractView(world, contract, side);
  });
}
