/*
 * Answers two read requests about contracts: a signed-in user's own list, page by page, and one
 * contract by its id. Both build their answer through contractView, which puts small objects in
 * place of the stored party and job ids; the list then swaps the milestones for two counts. The
 * list holds only contracts in which the user is a party, while staff may open others by id.
 */
import type { FastifyInstance } from 'fastify';
import type { Contract } from '@/core/records/projects';
import { oneOf, optional, pageNumber, pageOf, pageSize, read } from './fields';
import { type ContractRow, contracts, jobs } from './marketplace';
import { notFound } from './refusals';
import { accounts, isStaff, mustBeSignedIn, personRef, type World } from './world';

/** With its milestones; rows of lists carry their number instead. */
export function contractView(world: World, contract: ContractRow): Contract {
  const { client_id, freelancer_id, job_id, ...shown } = contract;
  // An id without an account still yields an object of the same shape, so readers of the view need
  // no null check.
  const named = (id: string) => {
    const person = accounts(world).get(id);
    return person ? personRef(person) : { id, username: '', first_name: '', last_name: '' };
  };
  return {
    ...shown,
    client: named(client_id),
    freelancer: named(freelancer_id),
    job: { id: job_id, title: jobs(world).get(job_id)?.title ?? contract.title },
  };
}

/**
 * With milestones that are paid, approved and submitted, a row says 3 milestones, 2 completed.
 */
const DONE = ['approved', 'paid'];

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
    const mine = contracts(world)
      .filter((one) => [one.client_id, one.freelancer_id].includes(me.id))
      .filter((one) => !input.status || one.status === input.status)
      .sort((a, b) => b.started_at.localeCompare(a.started_at));
    // Cut to one page before the views are built, so people and jobs are looked up only for the
    // rows that are sent.
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return {
      contracts: rows.map((one) => {
        const { milestones = [], ...shown } = contractView(world, one);
        return {
          ...shown,
          milestone_count: milestones.length,
          completed_milestones: milestones.filter((step) => DONE.includes(step.status)).length,
        };
      }),
      ...paging,
    };
  });

  app.get<{ Params: { id: string } }>('/contracts/:id', (request) => {
    const me = mustBeSignedIn(request);
    const contract = contracts(world).get(request.params.id);
    const isTheirs = contract && [contract.client_id, contract.freelancer_id].includes(me.id);
    // An unknown id and a contract between two other people end in the same refusal, so the answer
    // does not tell which ids exist.
    if (!contract || !(isTheirs || isStaff(me))) throw notFound();
    return contractView(world, contract);
  });
}
