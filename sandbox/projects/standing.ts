/** How a project stands, and who may see it or act on it. */
import type { FastifyRequest } from 'fastify';
import type { JobStatus } from '@/core/records/projects';
import { type JobRow, jobs, type ProposalRow, proposals } from '../marketplace';
import { notAllowed, notFound, refuse } from '../refusals';
import { type Account, mustBeSignedIn, personOf, type World } from '../world';

/** With so many that wait for an answer, a project takes no more. */
const MOST_WAITING = 50;

export const bidsOn = (world: World, job: JobRow): ProposalRow[] =>
  proposals(world).filter((one) => one.job_id === job.id);

/** Still open: neither answered for good nor taken back. */
export const isWaiting = ({ status }: ProposalRow) =>
  status === 'pending' || status === 'shortlisted';

export const waitingOn = (world: World, job: JobRow) => bidsOn(world, job).filter(isWaiting);

export const isFull = (world: World, job: JobRow) =>
  job.accepting_proposals === false || waitingOn(world, job).length >= MOST_WAITING;

/** Sellers bid on what they read: from the first proposal on it stays as it is. */
export const canEdit = (world: World, job: JobRow) =>
  (job.status === 'draft' ||
    job.status === 'open' ||
    (job.status === 'pending_review' && job.changes_requested !== null)) &&
  bidsOn(world, job).length === 0;

/** Whoever is being hired learns of it with the payment, not before. */
export function statusFor(job: JobRow, isBeingHired: boolean): JobStatus {
  return isBeingHired && job.status_before_hire ? job.status_before_hire : job.status;
}

export const notNow = () =>
  refuse(
    409,
    'تغيّرت حالة المشروع، فلم يعد هذا ممكناً.',
    "The project's status has changed, so this is no longer possible.",
  );

interface OneJob {
  viewer: Account | null;
  job: JobRow;
}

/** By its link everybody may read a project that was sent; a draft is its owner's alone. */
export function jobFor(world: World, request: FastifyRequest): OneJob {
  const viewer = personOf(request);
  const job = jobs(world).get((request.params as { id: string }).id);
  if (!job || (job.status === 'draft' && job.client_id !== viewer?.id)) throw notFound();
  return { viewer, job };
}

export function ownJob(world: World, request: FastifyRequest): { me: Account; job: JobRow } {
  const me = mustBeSignedIn(request);
  const { job } = jobFor(world, request);
  if (job.client_id !== me.id) throw notAllowed();
  return { me, job };
}

export interface OneProposal {
  me: Account;
  proposal: ProposalRow;
  job: JobRow;
}

/** The proposal behind `:id`, for that side of it; strangers don't learn that it exists. */
export function proposalFor(
  world: World,
  request: FastifyRequest,
  side: 'seller' | 'buyer',
): OneProposal {
  const me = mustBeSignedIn(request);
  const proposal = proposals(world).get((request.params as { id: string }).id);
  const job = jobs(world).get(proposal?.job_id);
  if (!proposal || !job || ![proposal.freelancer_id, job.client_id].includes(me.id))
    throw notFound();
  if (me.id !== (side === 'seller' ? proposal.freelancer_id : job.client_id)) throw notAllowed();
  return { me, proposal, job };
}
