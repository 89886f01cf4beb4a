/** Paying a milestone: at most one payment page counts at a time, and nobody pays twice. */
import type { FastifyInstance } from 'fastify';
import type { Milestone } from '@/core/records/projects';
import { flag, optional, read, text } from '../fields';
import { contracts, milestoneBehind } from '../marketplace';
import { provider, refuseClosedMethod } from '../money/checkout';
import { pageOfPayment } from '../money/gatewayHosts';
import {
  definePayable,
  type PaymentRow,
  payments,
  startPayment,
  takePayment,
} from '../money/payments';
import { notAllowed, notFound, refuse } from '../refusals';
import { MINUTE_MS, mustBeSignedIn, type World } from '../world';
import { endWait, isPaid, milestoneFor, mustBeActive } from './life';
import { fundMilestone } from './starting';
import { notifyAbout } from './talk';
import { milestoneMoved } from './tooLate';

/** So long a payment page may be used. */
const ATTEMPT_MS = 60 * MINUTE_MS;

/** The milestone's id, and what tells its attempts apart. */
const ATTEMPT = /^([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})-[0-9a-f]+$/;
/**
 * Takes the reference without its "escrow-" in front: a milestone id, a hyphen and more hex digits
 * give back the milestone id, and anything else gives null.
 */
const milestoneIdIn = (id: string) => ATTEMPT.exec(id)?.[1] ?? null;

const attemptOf = (world: World, { pending_escrow_id }: Milestone) =>
  payments(world).get(pending_escrow_id);

/** What was paid before the milestone was funded again stays in sight. */
const statusWithout = (world: World, milestone: Milestone) =>
  payments(world).find(
    (one) => one.escrow_status === 'refunded' && one.reference.includes(milestone.id),
  )
    ? 'refunded'
    : null;

/** The page may still be open, and money that comes from it goes back. */
export function dropAttempt(world: World, milestone: Milestone): void {
  // A pending zain_cash attempt keeps its status, so its page can still bring money after the
  // milestone has let go of it. Other pending attempts are cancelled at once.
  const attempt = attemptOf(world, milestone);
  if (attempt?.status === 'pending' && attempt.provider !== 'zain_cash')
    attempt.status = 'cancelled';
  Object.assign(milestone, {
    escrow_status: statusWithout(world, milestone),
    pending_escrow_id: null,
  });
}

definePayable('escrow', {
  transaction_type: 'escrow_fund',
  label: 'Nuvel escrow for milestone: ',
  owns: (_world, id) => milestoneIdIn(id) !== null,
  take(world, id, payment) {
    const found = milestoneBehind(world, milestoneIdIn(id));
    // Only the attempt that the milestone points to may fund it, and only while the contract is
    // active. False means that the money was not taken, which covers a replaced attempt, a removed
    // milestone and a cancelled contract.
    if (found?.contract.status !== 'active' || found.milestone.pending_escrow_id !== payment.id)
      return false;
    const { contract, milestone } = found;
    fundMilestone(world, contract, milestone, payment);
    endWait(world, contract);
    notifyAbout(world, contract, contract.freelancer_id, 'milestone_funded');
    notifyAbout(world, contract, contract.client_id, 'milestone_paid');
    return true;
  },
  giveUp(world, id) {
    const found = milestoneBehind(world, milestoneIdIn(id));
    if (found?.milestone.pending_escrow_id) dropAttempt(world, found.milestone);
  },
});

/** A test said that it is paid: all that follows from a payment is still to come. */
function takeAtWord(world: World, attempt: PaymentRow): void {
  attempt.status = 'pending';
  takePayment(world, attempt);
}

/** Attempts end when the payment company says so, or nobody pays in time. */
function endAttempts(world: World): void {
  world.whenDue((now) => {
    let hasChanged = false;
    for (const contract of contracts(world).all())
      for (const milestone of contract.milestones) {
        const attempt = attemptOf(world, milestone);
        if (!attempt) continue;
        const isOver = ['failed', 'cancelled'].includes(attempt.status);
        // An attempt with booked_from has its money on the way and does not run out. Without it,
        // one made at 12:00 is over at 13:00 sharp.
        const isLate = !attempt.booked_from && Date.parse(attempt.created_at) + ATTEMPT_MS <= now;
        // Has to be asked first: a completed attempt can also be older than an hour, and would
        // otherwise be dropped instead of funding its milestone.
        if (attempt.status === 'completed') takeAtWord(world, attempt);
        else if (isOver || isLate) dropAttempt(world, milestone);
        else continue;
        // Attempts that are still open have gone on to the next round, so this is set only when
        // something was taken or dropped.
        hasChanged = true;
      }
    return hasChanged;
  });
}

/** The payment company has the money already and tells of it later: whoever asks hears it now. */
function hasArrived(world: World, milestone: Milestone): boolean {
  const attempt = attemptOf(world, milestone);
  // Must come before isPaid, since taking the payment is what can fund the milestone.
  if (attempt?.booked_from) takePayment(world, attempt);
  return isPaid(milestone);
}

export function register(app: FastifyInstance, world: World): void {
  endAttempts(world);

  app.post('/payments/escrow/fund', (request) => {
    const input = read(request.body, {
      milestone_id: text({ min: 1 }),
      provider: provider(),
      mobile: optional(flag()),
    });
    const found = milestoneFor(world, request, input.milestone_id);
    const { me, contract, milestone, side } = found;
    if (side !== 'client') throw notAllowed();
    // Stands before mustBeActive, so a milestone that is already paid gets this answer even when
    // its contract has ended.
    if (hasArrived(world, milestone)) return { already_paid: true };
    mustBeActive(found);
    if (milestone.status !== 'pending') throw milestoneMoved(milestone);
    const open = attemptOf(world, milestone);
    // Asking again with the same provider leads back to the same page, so a second click opens no
    // second payment.
    if (open?.provider === input.provider)
      return { payment_redirect_url: pageOfPayment(world, open) };
    // Refuses before the old attempt is dropped, so choosing a closed method leaves the page that
    // is already open in use.
    refuseClosedMethod(world, input.provider);
    if (open) dropAttempt(world, milestone);
    // The milestone's id in the reference leads a payment back to its milestone and lets
    // statusWithout find earlier refunds. The part behind it keeps several attempts for one
    // milestone apart.
    const attempt = startPayment(world, {
      reference: `escrow-${milestone.id}-${world.id().slice(0, 8)}`,
      payer_id: me.id,
      amount: milestone.amount,
      title: `${contract.title}: ${milestone.title}`,
      provider: input.provider,
    });
    // From here on take accepts this attempt and turns away the earlier ones.
    Object.assign(milestone, { escrow_status: 'pending', pending_escrow_id: attempt.id });
    return { payment_redirect_url: pageOfPayment(world, attempt) };
  });

  app.post<{ Params: { id: string } }>('/payments/escrow/:id/cancel', (request, reply) => {
    const me = mustBeSignedIn(request);
    const attempt = payments(world).get(request.params.id);
    // A payment for something other than a milestone yields no id here and is refused like an
    // unknown one or one of another payer.
    const paidFor = milestoneIdIn(attempt?.reference.replace('escrow-', '') ?? '');
    if (!attempt || !paidFor || attempt.payer_id !== me.id) throw notFound();
    const { milestone } = milestoneFor(world, request, paidFor);
    // Money that has come wins over the wish to cancel: it is booked first, and the attempt is
    // then no longer dropped.
    if (hasArrived(world, milestone))
      throw refuse(
        409,
        'وصلت دفعتك، والمرحلة ممولة الآن.',
        'Your payment has arrived: the milestone is funded.',
      );
    // An attempt that was already replaced must not take the newer one down with it.
    if (milestone.pending_escrow_id !== attempt.id) throw milestoneMoved(milestone);
    dropAttempt(world, milestone);
    reply.code(204).send();
  });
}
