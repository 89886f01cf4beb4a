/** Projects and proposals as they go out. */
import type { Job, JobAttachment, Proposal } from '@/core/records/projects';
import { liveServicesOf } from '../catalogue';
import { categories, contracts, type JobRow, jobs, type ProposalRow } from '../marketplace';
import { completedOrders } from '../people';
import { ratingOf } from '../reviews';
import { type Account, accounts, personRef, type World } from '../world';
import { isBeingHired } from './hires';
import { bidsOn, canEdit, isFull, isWaiting, statusFor } from './standing';

const EXCERPT_CHARS = 180;

export function jobView(world: World, job: JobRow, viewer: Account | null): Job {
  const {
    client_id,
    wanted_at: _wanted,
    asked_at: _asked,
    status_before_hire: _before,
    close_reason: _reason,
    close_note: _note,
    ...shown
  } = job;
  const bids = bidsOn(world, job);
  const mine = bids.find((one) => one.freelancer_id === viewer?.id);
  const isOwner = viewer?.id === client_id;
  const isChosen = mine !== undefined && isBeingHired(world, mine);
  return {
    ...shown,
    status: statusFor(job, isChosen),
    excerpt: job.description.slice(0, EXCERPT_CHARS),
    // Guests learn how many there are.
    attachments: viewer ? job.attachments : job.attachments.map(() => ({}) as JobAttachment),
    proposal_count: bids.filter(isWaiting).length,
    proposals_received: bids.filter((one) => one.status !== 'withdrawn').length,
    accepting_proposals: !isFull(world, job),
    awaiting_first_payment: job.awaiting_first_payment && !isChosen,
    changes_requested: isOwner ? job.changes_requested : null,
    can_edit: isOwner && canEdit(world, job),
    ...(mine && { my_proposal: { id: mine.id, status: mine.status } }),
    ...clientSide(world, client_id),
  };
}

export const fundedContractsOf = (world: World, clientId: string) =>
  contracts(world).filter(
    (one) =>
      one.client_id === clientId &&
      one.milestones.some((step) => step.escrow_status && step.escrow_status !== 'pending'),
  );

function clientSide(world: World, clientId: string): Pick<Job, 'client' | 'client_record'> {
  const client = accounts(world).get(clientId);
  const hired = fundedContractsOf(world, clientId);
  return {
    client: client
      ? {
          ...personRef(client),
          avg_rating: ratingOf(world, client, 'buyer').average,
          created_at: client.created_at,
          total_spent: hired.reduce((sum, one) => sum + one.amount_paid, 0),
        }
      : { id: clientId, username: '', first_name: '', last_name: '' },
    client_record: {
      paid_hires: hired.length,
      projects_posted: jobs(world).filter(
        (one) => one.client_id === clientId && one.published_at !== null,
      ).length,
    },
  };
}

export function proposalView(world: World, proposal: ProposalRow, viewer: Account): Proposal {
  const { job_id, freelancer_id, ...shown } = proposal;
  const job = jobs(world).get(job_id);
  const seller = accounts(world).get(freelancer_id);
  const category = categories(world).find((one) => one.name_en === job?.category);
  const isChosen = viewer.id === freelancer_id && isBeingHired(world, proposal);
  return {
    ...shown,
    category_match: seller
      ? liveServicesOf(world, seller).some((one) => one.category_id === category?.id)
      : false,
    job: {
      id: job_id,
      title: job?.title ?? '',
      status: job ? statusFor(job, isChosen) : 'closed',
    },
    freelancer: {
      ...(seller
        ? personRef(seller)
        : { id: freelancer_id, username: '', first_name: '', last_name: '' }),
      avg_rating: seller ? ratingOf(world, seller, 'seller').average : 0,
      jobs_completed: seller ? completedOrders(world, seller) : 0,
    },
  };
}
