/** Disputes about orders and milestones: both sides speak, then the staff decide about the money. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Dispute, OrderParty } from '@/core/records/orders';
import { disputeMilestone, settleMilestone } from './contracts/disputing';
import { takeStep as takeMilestoneStep } from './contracts/life';
import { listOf, nullable, oneOf, optional, read, text, whole } from './fields';
import { refuseForeignFiles } from './files';
import { type DisputeRow, disputes, milestoneBehind, orders } from './marketplace';
import { type Notice, notify } from './notifications';
import { disputeOfOrder, disputeOrder, refuseEarlyDispute, settleOrder } from './orders/disputing';
import { takeStep } from './orders/life';
import { orderFor } from './orders/reading';
import { notAllowed, notFound, refuse } from './refusals';
import { type Account, HOUR_MS, isStaff, mustBeSignedIn, type World } from './world';

/**
 * Counted from the moment of opening: a dispute opened on Monday at noon gets a `response_due_at`
 * of Wednesday at noon.
 */
const RESPONSE_MS = 48 * HOUR_MS;
const MAX_EVIDENCE = 10;
/**
 * Both the other side's answer and the staff's decision are tested against this list, so a
 * resolved or cancelled dispute takes neither.
 */
const STILL_OPEN: readonly Dispute['status'][] = ['open', 'under_review'];

/** What people are told of a dispute between its beginning and its decision. */
const NEWS = {
  answered: {
    title: ['ردّ الطرف الآخر على النزاع', 'The other side answered the dispute'],
    message: ['اقرأ ردّه قبل أن يُحسم النزاع.', 'Read their side before it is decided.'],
  },
  under_review: {
    title: ['النزاع قيد المراجعة', 'Your dispute is being reviewed'],
    message: ['يبقى المبلغ محفوظاً حتى يُحسم.', 'The money is held until it is decided.'],
  },
  cancelled: {
    title: ['أُغلق النزاع', 'The dispute was closed'],
    message: ['يستمر العمل من حيث توقف.', 'The work goes on from where it stopped.'],
  },
} satisfies Record<string, Pick<Notice, 'title' | 'message'>>;

/**
 * `text` measures the length without the outer spaces but hands the text back untouched, so thirty
 * blanks are refused here and the callers still trim what they store.
 */
const words = () => text({ min: 30, max: 3000 });
const evidence = () => optional(listOf(text({ min: 1 }), { max: MAX_EVIDENCE }));

const OPENING = {
  reason: oneOf('quality', 'deadline', 'communication', 'not_as_described', 'other'),
  description: words(),
  evidence_files: evidence(),
};

/**
 * Leaves out the ids and the earlier status, which the row keeps for the server's own use. The
 * rest pattern makes a new object, so the stored row loses nothing.
 */
function disputeView(dispute: DisputeRow): Dispute {
  const { order_id: _order, milestone_id: _milestone, status_before: _before, ...shown } = dispute;
  return shown;
}

type About = Pick<DisputeRow, 'order_id' | 'milestone_id' | 'status_before' | 'initiated_by'>;

/**
 * Both opening routes end up here. The body and the ownership of its files are checked before the
 * row is added, so a refused request leaves no dispute behind. The caller fills exactly one of
 * `order_id` and `milestone_id` and leaves the other null; later code tells the two kinds apart by
 * that.
 */
function openDispute(world: World, request: FastifyRequest, about: About): DisputeRow {
  const { evidence_files = [], description, reason } = read(request.body, OPENING);
  refuseForeignFiles(world, mustBeSignedIn(request), evidence_files);
  return disputes(world).add({
    ...about,
    id: world.id(),
    status: 'open',
    reason,
    description: description.trim(),
    evidence_files,
    respondent_role: otherSide(about.initiated_by),
    respondent_statement: null,
    respondent_evidence_files: [],
    respondent_submitted_at: null,
    response_due_at: world.iso(RESPONSE_MS),
    created_at: world.iso(),
    resolved_at: null,
    resolution: null,
    split_refund_amount: null,
  });
}

/**
 * Picks who has to answer: when the client opens the dispute, `respondent_role` becomes
 * 'freelancer', and the other way round.
 */
const otherSide = (side: OrderParty): OrderParty => (side === 'client' ? 'freelancer' : 'client');

/**
 * Orders and contracts both fit this shape, so finding a person's side and sending notices work
 * alike for the two.
 */
interface Parties {
  /** Of the order or the contract. */
  id: string;
  client_id: string;
  freelancer_id: string;
}

/**
 * Gives null to a person who is neither party, and that includes staff with no part in the deal.
 */
const sideIn = ({ client_id, freelancer_id }: Parties, me: Account): OrderParty | null =>
  client_id === me.id ? 'client' : freelancer_id === me.id ? 'freelancer' : null;

/**
 * Tries the order first and then the contract behind the milestone. The result is undefined when
 * neither is found, and callers have to handle that.
 */
const partiesOf = (world: World, dispute: DisputeRow): Parties | undefined =>
  orders(world).get(dispute.order_id) ?? milestoneBehind(world, dispute.milestone_id)?.contract;

/** Tells both people, or all but the one who did it. */
function tell(world: World, dispute: DisputeRow, news: keyof typeof NEWS, doer?: Account): void {
  const parties = partiesOf(world, dispute);
  // With nobody to tell, the notice is dropped quietly and the change that led to it stands.
  if (!parties) return;
  // Without a `doer` the comparison is with undefined, so both people are told. When the
  // freelancer answers and is passed as `doer`, the client alone hears of it.
  for (const personId of [parties.client_id, parties.freelancer_id])
    if (personId !== doer?.id)
      notify(world, personId, {
        ...NEWS[news],
        type: 'order_staff_update',
        link_type: dispute.order_id ? 'service_order' : 'contract',
        link_id: parties.id,
      });
}

interface OneId {
  Params: { id: string };
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/disputes/orders/:id', (request) => {
    const dispute = disputeOfOrder(world, orderFor(world, request).order.id);
    if (!dispute) throw notFound();
    return disputeView(dispute);
  });

  app.post('/disputes/orders/:id', (request) => {
    const { order, side } = takeStep(world, request, 'dispute');
    // Stands before `openDispute`, because a refusal after it would come when the row is already
    // in the table.
    refuseEarlyDispute(world, order);
    const dispute = openDispute(world, request, {
      order_id: order.id,
      milestone_id: null,
      status_before: order.status,
      initiated_by: side,
    });
    // `status_before` was copied while the row was built, so a status change made from here on
    // cannot overwrite it.
    disputeOrder(world, order, dispute);
    return disputeView(dispute);
  });

  // Finds the milestone for a reader. Staff pass with a null `side`; a stranger gets the same "not
  // found" as for an id that does not exist, so the answer does not reveal that the milestone is
  // there.
  const milestoneFor = (request: FastifyRequest) => {
    const me = mustBeSignedIn(request);
    const found = milestoneBehind(world, (request.params as OneId['Params']).id);
    const side = found && sideIn(found.contract, me);
    if (!found || !(side || isStaff(me))) throw notFound();
    return { ...found, side };
  };

  app.get('/disputes/milestones/:id', (request) => {
    const { milestone } = milestoneFor(request);
    // A milestone may have had more than one dispute, for example after an earlier one was
    // cancelled; the last row in the table is the one shown.
    const dispute = disputes(world)
      .filter((one) => one.milestone_id === milestone.id)
      .at(-1);
    if (!dispute) throw notFound();
    return disputeView(dispute);
  });

  app.post('/disputes/milestones/:id', (request) => {
    // This is the step function of the contracts, imported under another name because orders have
    // their own `takeStep`.
    const { milestone, side } = takeMilestoneStep(world, request, 'dispute');
    const dispute = openDispute(world, request, {
      order_id: null,
      milestone_id: milestone.id,
      status_before: milestone.status,
      initiated_by: side,
    });
    disputeMilestone(world, dispute);
    return disputeView(dispute);
  });

  // Records the one answer that the other side may give. The status stays as it was, so an answer
  // neither starts nor ends a review.
  app.post<OneId>('/disputes/:id/response', (request) => {
    const me = mustBeSignedIn(request);
    const dispute = disputes(world).get(request.params.id);
    const parties = dispute && partiesOf(world, dispute);
    const side = parties && sideIn(parties, me);
    // Strangers, and staff who are no party, are turned away here exactly as if the dispute did
    // not exist.
    if (!dispute || !side) throw notFound();
    // The side that opened the dispute is known to be a party by now, so it is told that it may
    // not answer.
    if (side !== dispute.respondent_role) throw notAllowed();
    const input = read(request.body, { statement: words(), evidence_files: evidence() });
    // `respondent_submitted_at` doubles as the mark that an answer was given, which makes a second
    // one a conflict.
    if (dispute.respondent_submitted_at || !STILL_OPEN.includes(dispute.status))
      throw refuse(409, 'لم يعد الرد ممكناً.', 'It can no longer be answered.');
    refuseForeignFiles(world, me, input.evidence_files ?? []);
    Object.assign(dispute, {
      respondent_statement: input.statement.trim(),
      respondent_evidence_files: input.evidence_files ?? [],
      respondent_submitted_at: world.iso(),
    });
    tell(world, dispute, 'answered', me);
    return disputeView(dispute);
  });
}

/** The staff's side: they take a dispute up, decide it, or close it undecided. */
export function registerDecisions(app: FastifyInstance, world: World): void {
  // Finds the latest dispute of an order or milestone, checks the decision against its state and
  // its money, writes it down and then has it settled. 'under_review' is the one status here that
  // leaves the dispute open for a later decision.
  app.post('/sandbox/dispute', (request) => {
    const input = read(request.body, {
      order: optional(text()),
      milestone: optional(text()),
      status: oneOf(
        ...([
          'under_review',
          'resolved_refund',
          'resolved_release',
          'resolved_split',
          'cancelled',
        ] as const),
      ),
      split_refund_amount: nullable(whole()),
      resolution: nullable(text({ max: 2000 })),
    });
    const orderId = orders(world).named(input.order ?? '')?.id;
    // An order that is found wins over a milestone named beside it. When neither is given, the
    // comparison is with undefined, which matches no row because unused ids are null, and the
    // request ends as not found.
    const dispute = disputes(world)
      .filter((one) => (orderId ? one.order_id === orderId : one.milestone_id === input.milestone))
      .at(-1);
    if (!dispute) throw notFound();
    if (!STILL_OPEN.includes(dispute.status))
      throw refuse(409, 'حُسم هذا النزاع من قبل.', 'This dispute is already decided.');
    const isSplit = input.status === 'resolved_split';
    const price = orders(world).get(dispute.order_id)?.price_paid;
    // If the milestone is gone too, this becomes NaN; no number is less than NaN, so a split is
    // then refused.
    const amount = price ?? Number(milestoneBehind(world, dispute.milestone_id)?.milestone.amount);
    // The refund must lie strictly between nothing and the whole: of 500 paid, 1 to 499 pass,
    // while 0, 500 and a missing amount are refused.
    if (isSplit && !(input.split_refund_amount && input.split_refund_amount < amount))
      throw refuse(
        422,
        'المبلغ المعاد جزء من المبلغ المدفوع.',
        'A split returns a part of what was paid.',
      );
    // Nothing has been written up to here, so each refusal above leaves the dispute unchanged.
    dispute.status = input.status;
    if (input.status !== 'under_review') {
      // An amount sent along with a full refund, a release or a cancellation is dropped, so a
      // stored amount means a split.
      Object.assign(dispute, {
        resolved_at: world.iso(),
        resolution: input.resolution,
        split_refund_amount: isSplit ? input.split_refund_amount : null,
      });
      // Settling receives the dispute itself, so its status, resolution and amount have to be
      // filled in first.
      if (dispute.order_id) settleOrder(world, dispute);
      else settleMilestone(world, dispute);
    }
    // A decision brings its own line and notice.
    if (input.status === 'under_review' || input.status === 'cancelled')
      tell(world, dispute, input.status);
    return disputeView(dispute);
  });
}
