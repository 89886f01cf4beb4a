/** What a seller does with a proposal. */
import type { FastifyInstance } from 'fastify';
import {
  amount,
  listOf,
  nullable,
  oneOf,
  optional,
  pageNumber,
  pageOf,
  pageSize,
  read,
  text,
  withDefault,
} from '../fields';
import { refuseForeignFiles } from '../files';
import { areApart, type JobRow, type ProposalRow, proposals } from '../marketplace';
import { notAllowed, refuse, refuseField } from '../refusals';
import { type Account, accounts, mustBeSignedIn, type World } from '../world';
import { LEAST_PRICE_IQD } from './brief';
import { refuseDuringHire } from './hires';
import { isInvited } from './inviting';
import { tellAbout } from './notices';
import { bidsOn, isFull, isWaiting, jobFor, notNow, proposalFor } from './standing';
import { proposalView } from './views';

const MOST_TIMES_THE_BUDGET = 2;

const offer = {
  cover_letter: text({ min: 50, max: 5000 }),
  bid_amount: amount({ min: LEAST_PRICE_IQD }),
  estimated_duration: nullable(text({ max: 50 })),
  attachments: withDefault(listOf(text({ min: 1 }), { max: 5 }), []),
};

function checkBid(job: JobRow, bid: number): void {
  const budget = job.budget_max || job.fixed_price;
  if (budget && bid > budget * MOST_TIMES_THE_BUDGET)
    throw refuseField(
      'bid_amount',
      'الحد الأقصى ضعف ميزانية المشتري.',
      "The maximum is twice the buyer's budget.",
    );
}

function checkAnswers(job: JobRow, answers: string[]): void {
  if (answers.length !== (job.screening_questions?.length ?? 0))
    throw refuseField(
      'screening_answers',
      'أجب عن أسئلة المشتري كلها.',
      "Answer all of the buyer's questions.",
    );
}

/** From the moment on which the buyer goes to pay, the offer stands as the buyer saw it. */
function refuseFixed(world: World, proposal: ProposalRow): void {
  refuseDuringHire(world, proposal);
  if (!isWaiting(proposal))
    throw refuse(409, 'لم يعد تغيير هذا العرض ممكناً.', 'This proposal can no longer be changed.');
}

function refuseNewcomer(world: World, me: Account, job: JobRow): void {
  const buyer = accounts(world).get(job.client_id);
  if (buyer === me) throw notAllowed();
  if (buyer && areApart(world, me, buyer))
    throw refuse(403, 'لا يمكنك التقديم على هذا المشروع.', 'You cannot bid on this project.');
  if (bidsOn(world, job).some((one) => one.freelancer_id === me.id))
    throw refuse(
      409,
      'سبق أن قدّمت عرض سعر على هذا المشروع.',
      'You have already sent a proposal for this project.',
    );
  if (job.awaiting_first_payment)
    throw refuse(
      409,
      'المشتري يوظّف بائعاً الآن. إن لم يكتمل الدفع يُفتح المشروع من جديد.',
      'The buyer is hiring a seller right now. If the payment is not completed, the project opens again.',
    );
  if (job.status !== 'open') throw notNow();
  if (isFull(world, job))
    throw refuse(409, 'وصل المشروع إلى عدد كافٍ من العروض.', 'This project has enough proposals.');
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/proposals/jobs/:id', (request) => {
    const me = mustBeSignedIn(request);
    const { job } = jobFor(world, request);
    refuseNewcomer(world, me, job);
    const input = read(request.body, {
      ...offer,
      screening_answers: withDefault(listOf(text({ min: 2, max: 1000 })), []),
    });
    checkBid(job, input.bid_amount);
    checkAnswers(job, input.screening_answers);
    refuseForeignFiles(world, me, input.attachments, { links: false });
    const proposal = proposals(world).add({
      ...input,
      cover_letter: input.cover_letter.trim(),
      id: world.id(),
      job_id: job.id,
      freelancer_id: me.id,
      status: 'pending',
      submitted_at: world.iso(),
      updated_at: world.iso(),
      viewed_at: null,
      update_requested_at: null,
      invited: isInvited(world, job, me.id),
    });
    tellAbout(world, job, 'proposal_received', [job.client_id]);
    return proposalView(world, proposal, me);
  });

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
    return { proposals: rows.map((one) => proposalView(world, one, me)), ...paging };
  });

  app.put('/proposals/:id', (request) => {
    const { me, proposal, job } = proposalFor(world, request, 'seller');
    refuseFixed(world, proposal);
    const { attachments, ...changes } = read(request.body, {
      cover_letter: optional(offer.cover_letter),
      bid_amount: optional(offer.bid_amount),
      estimated_duration: optional(offer.estimated_duration),
      attachments: optional(offer.attachments),
    });
    if (changes.bid_amount) checkBid(job, changes.bid_amount);
    if (attachments) {
      const added = attachments.filter((url) => !proposal.attachments.includes(url));
      refuseForeignFiles(world, me, added, { links: false });
      Object.assign(proposal, { attachments, updated_at: world.iso() });
    }
    const given = Object.entries(changes).filter(([, value]) => value !== undefined);
    if (given.length > 0) {
      Object.assign(proposal, Object.fromEntries(given), {
        updated_at: world.iso(),
        update_requested_at: null,
      });
      tellAbout(world, job, 'proposal_changed', [job.client_id]);
    }
    return proposalView(world, proposal, me);
  });

  app.post('/proposals/:id/withdraw', (request, reply) => {
    const { proposal } = proposalFor(world, request, 'seller');
    if (proposal.status !== 'withdrawn') refuseFixed(world, proposal);
    proposal.status = 'withdrawn';
    reply.code(204).send();
  });
}
