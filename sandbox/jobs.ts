import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Job, Proposal } from '@/core/records/projects';
import { liveServicesOf } from './catalogue';
import { oneOf, optional, pageNumber, pageOf, pageSize, read, text, whole } from './fields';
import { receiveUpload } from './files';
import {
  categories,
  contracts,
  hasBlocked,
  type JobRow,
  jobs,
  type ProposalRow,
  proposals,
  services,
} from './marketplace';
import { completedOrders } from './people';
import { notAllowed, notFound } from './refusals';
import { ratingOf } from './reviews';
import { foldText, matchScore, searchWords } from './searchText';
import {
  type Account,
  accounts,
  isStaff,
  mustBeSignedIn,
  personOf,
  personRef,
  type World,
} from './world';

const EXCERPT_CHARS = 180;

const bidsOn = (world: World, job: JobRow) =>
  proposals(world).filter((one) => one.job_id === job.id);

export function jobView(world: World, job: JobRow, viewer: Account | null): Job {
  const client = accounts(world).get(job.client_id);
  const bids = bidsOn(world, job);
  const mine = bids.find((one) => one.freelancer_id === viewer?.id);
  const hired = contracts(world).filter((one) => one.client_id === job.client_id);
  const { client_id: _client, ...shown } = job;
  return {
    ...shown,
    excerpt: job.description.slice(0, EXCERPT_CHARS),
    proposal_count: bids.filter((one) => one.status !== 'withdrawn').length,
    proposals_received: bids.length,
    can_edit: viewer?.id === job.client_id && job.status === 'open',
    my_proposal: mine ? proposalView(world, mine) : null,
    client: client
      ? {
          ...personRef(client),
          avg_rating: ratingOf(world, client, 'buyer').average,
          created_at: client.created_at,
          total_spent: hired.reduce((sum, one) => sum + one.amount_paid, 0),
        }
      : { id: job.client_id, username: '', first_name: '', last_name: '' },
    client_record: {
      paid_hires: hired.filter((one) => one.amount_paid > 0).length,
      projects_posted: jobs(world).filter((one) => one.client_id === job.client_id).length,
    },
  };
}

export function proposalView(world: World, proposal: ProposalRow): Proposal {
  const { job_id, freelancer_id, ...shown } = proposal;
  const job = jobs(world).get(job_id);
  const seller = accounts(world).get(freelancer_id);
  const category = categories(world).find((one) => one.name_en === job?.category);
  return {
    ...shown,
    category_match: seller
      ? liveServicesOf(world, seller).some((one) => one.category_id === category?.id)
      : false,
    job: { id: job_id, title: job?.title ?? '', status: job?.status ?? 'closed' },
    freelancer: {
      ...(seller
        ? personRef(seller)
        : { id: freelancer_id, username: '', first_name: '', last_name: '' }),
      avg_rating: seller ? ratingOf(world, seller, 'seller').average : 0,
      jobs_completed: seller ? completedOrders(world, seller) : 0,
    },
  };
}

/** Open projects that hold every word, the newest first. */
function openJobs(world: World, viewer: Account | null, query: string): JobRow[] {
  const words = searchWords(query);
  return jobs(world)
    .filter((one) => one.status === 'open' && !hasBlocked(world, viewer, one.client_id))
    .filter((one) => {
      const texts = [one.title, one.skills_required.join(' '), one.description].map(foldText);
      return words.length === 0 || matchScore(words, texts) > 0;
    })
    .sort((a, b) => (b.published_at ?? '').localeCompare(a.published_at ?? ''));
}

const priceOf = (job: JobRow) => job.fixed_price ?? job.budget_max ?? job.budget_min ?? 0;

function jobFor(world: World, request: FastifyRequest): { viewer: Account | null; job: JobRow } {
  const viewer = personOf(request);
  const job = jobs(world).get((request.params as { id: string }).id);
  const isOwn = viewer && job && (viewer.id === job.client_id || isStaff(viewer));
  if (!job || !(isOwn || !['draft', 'pending_review'].includes(job.status))) throw notFound();
  return { viewer, job };
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/jobs', (request) => {
    const input = read(
      request.query,
      {
        page: pageNumber(),
        page_size: pageSize(20),
        q: optional(text({ max: 200 })),
        budget_min: optional(whole()),
        budget_max: optional(whole()),
      },
      'query',
    );
    const viewer = personOf(request);
    const { budget_min = 0, budget_max = Number.POSITIVE_INFINITY } = input;
    const found = openJobs(world, viewer, input.q ?? '').filter(
      (one) => priceOf(one) >= budget_min && priceOf(one) <= budget_max,
    );
    const { rows, ...paging } = pageOf(found, input.page, input.page_size);
    return { jobs: rows.map((one) => jobView(world, one, viewer)), ...paging };
  });

  app.get('/jobs/suggest', (request) => {
    const input = read(request.query, { q: text({ max: 200 }), limit: pageSize(3, 20) }, 'query');
    if (searchWords(input.q).length === 0) return { jobs: [] };
    return {
      jobs: openJobs(world, personOf(request), input.q)
        .slice(0, input.limit)
        .map(({ id, title, fixed_price, budget_max, budget_min }) => ({
          id,
          title,
          fixed_price,
          budget_max,
          budget_min,
        })),
    };
  });

  app.get('/jobs/my/posted', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.query, { page: pageNumber(), page_size: pageSize(20) }, 'query');
    const mine = jobs(world)
      .filter((one) => one.client_id === me.id)
      .sort((a, b) => b.created_at.localeCompare(a.created_at));
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return { jobs: rows.map((one) => jobView(world, one, me)), ...paging };
  });

  app.get('/jobs/intent-gate', (request) => {
    const me = mustBeSignedIn(request);
    return {
      has_services: services(world).find((one) => one.freelancer_id === me.id) !== undefined,
      signup_intent_sell: me.signup_intent === 'sell',
      mandatory: false,
    };
  });

  app.post('/jobs/attachments', async (request) => {
    mustBeSignedIn(request);
    const { file } = await receiveUpload(request, world, {
      folder: 'projects',
      purpose: 'project',
    });
    const isPicture = file.mime_type.startsWith('image/');
    return { ...file, ...(isPicture && { thumb_url: file.url.replace(/\.\w+$/, '_t$&') }) };
  });

  app.get('/jobs/:id', (request) => {
    const { viewer, job } = jobFor(world, request);
    if (viewer?.id !== job.client_id) job.view_count += 1;
    return jobView(world, job, viewer);
  });

  registerProposals(app, world);
}

function registerProposals(app: FastifyInstance, world: World): void {
  app.get('/proposals/my', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(
      request.query,
      {
        status: optional(oneOf('pending', 'shortlisted', 'accepted', 'rejected', 'withdrawn')),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    const mine = proposals(world)
      .filter((one) => one.freelancer_id === me.id)
      .filter((one) => !input.status || one.status === input.status)
      .sort((a, b) => b.submitted_at.localeCompare(a.submitted_at));
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return { proposals: rows.map((one) => proposalView(world, one)), ...paging };
  });

  app.get('/proposals/jobs/:id/list', (request) => {
    const me = mustBeSignedIn(request);
    const { job } = jobFor(world, request);
    if (job.client_id !== me.id && !isStaff(me)) throw notAllowed();
    const input = read(
      request.query,
      {
        sort_by: optional(
          oneOf('best_match', 'newest', 'bid_low', 'bid_high', 'rating', 'delivery'),
        ),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    const sorts: Record<string, (a: Proposal, b: Proposal) => number> = {
      best_match: (a, b) =>
        Number(b.category_match) - Number(a.category_match) ||
        b.freelancer.avg_rating - a.freelancer.avg_rating,
      newest: (a, b) => b.submitted_at.localeCompare(a.submitted_at),
      bid_low: (a, b) => a.bid_amount - b.bid_amount,
      bid_high: (a, b) => b.bid_amount - a.bid_amount,
      rating: (a, b) => b.freelancer.avg_rating - a.freelancer.avg_rating,
      delivery: (a, b) =>
        Number.parseInt(a.estimated_duration ?? '999', 10) -
        Number.parseInt(b.estimated_duration ?? '999', 10),
    };
    const all = bidsOn(world, job)
      .map((one) => proposalView(world, one))
      .sort(sorts[input.sort_by ?? 'best_match']);
    const { rows, ...paging } = pageOf(all, input.page, input.page_size);
    return { proposals: rows, ...paging };
  });

  app.get<{ Params: { id: string } }>('/proposals/:id', (request) => {
    const me = mustBeSignedIn(request);
    const proposal = proposals(world).get(request.params.id);
    const client = jobs(world).get(proposal?.job_id)?.client_id;
    if (!proposal || !([proposal.freelancer_id, client].includes(me.id) || isStaff(me)))
      throw notFound();
    return proposalView(world, proposal);
  });
}
