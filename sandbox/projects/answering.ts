/** What a buyer does with the proposals of a project. */
import type { FastifyInstance } from 'fastify';
import type { Proposal } from '@/core/records/projects';
import { nullable, oneOf, pageNumber, pageOf, pageSize, read, text, withDefault } from '../fields';
import { jobs, proposals } from '../marketplace';
import { notFound, refuse } from '../refusals';
import { mustBeSignedIn, type World } from '../world';
import { noteStillHiring } from './closing';
import { refuseDuringHire } from './hires';
import { tellAbout } from './notices';
import { bidsOn, isWaiting, type OneProposal, ownJob, proposalFor } from './standing';
import { proposalView } from './views';

type Order = (a: Proposal, b: Proposal) => number;

const newest: Order = (a, b) => b.submitted_at.localeCompare(a.submitted_at);
const rating: Order = (a, b) => b.freelancer.avg_rating - a.freelancer.avg_rating;

const ORDERS = {
  best_match: (a, b) =>
    Number(b.invited) - Number(a.invited) ||
    Number(b.category_match) - Number(a.category_match) ||
    rating(a, b),
  newest,
  bid_low: (a, b) => a.bid_amount - b.bid_amount,
  bid_high: (a, b) => b.bid_amount - a.bid_amount,
  rating,
} satisfies Record<string, Order>;

export const alreadyHandled = () =>
  refuse(
    409,
    'تغيّرت حالة هذا العرض، فلم يعد هذا ممكناً.',
    "The proposal's status has changed, so this is no longer possible.",
  );

function answer(world: World, { proposal, job }: OneProposal, status: 'shortlisted' | 'rejected') {
  if (proposal.status === status) return;
  const isPossible = status === 'rejected' ? isWaiting(proposal) : proposal.status === 'pending';
  if (!isPossible) throw alreadyHandled();
  if (status === 'rejected') refuseDuringHire(world, proposal);
  proposal.status = status;
  noteStillHiring(world, job);
  tellAbout(world, job, status, [proposal.freelancer_id]);
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/proposals/jobs/:id/list', (request) => {
    const { me, job } = ownJob(world, request);
    const input = read(
      request.query,
      {
        sort_by: withDefault(
          oneOf('best_match', 'newest', 'bid_low', 'bid_high', 'rating'),
          'best_match',
        ),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    const received = bidsOn(world, job)
      .filter((one) => one.status !== 'withdrawn')
      .map((one) => proposalView(world, one, me))
      .sort((a, b) => ORDERS[input.sort_by](a, b) || newest(a, b));
    const { rows, ...paging } = pageOf(received, input.page, input.page_size);
    return { proposals: rows, ...paging };
  });

  app.get<{ Params: { id: string } }>('/proposals/:id', (request) => {
    const me = mustBeSignedIn(request);
    const proposal = proposals(world).get(request.params.id);
    const buyerId = jobs(world).get(proposal?.job_id)?.client_id;
    if (!proposal || ![proposal.freelancer_id, buyerId].includes(me.id)) throw notFound();
    if (me.id === buyerId) proposal.viewed_at ??= world.iso();
    return proposalView(world, proposal, me);
  });

  app.post('/proposals/:id/respond', (request, reply) => {
    const received = proposalFor(world, request, 'buyer');
    const { status } = read(request.body, { status: oneOf('shortlisted', 'rejected') });
    answer(world, received, status);
    reply.code(204).send();
  });

  app.post('/proposals/:id/request-update', (request, reply) => {
    const { proposal, job } = proposalFor(world, request, 'buyer');
    read(request.body, { note: nullable(text({ max: 1000 })) });
    if (!isWaiting(proposal)) throw alreadyHandled();
    refuseDuringHire(world, proposal);
    if (!proposal.update_requested_at) {
      proposal.update_requested_at = world.iso();
      tellAbout(world, job, 'update_requested', [proposal.freelancer_id]);
    }
    reply.code(204).send();
  });
}
