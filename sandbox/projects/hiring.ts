/** A hire is a payment: until it arrives nobody is hired, and when it fails nothing has happened. */
import type { FastifyInstance } from 'fastify';
import { startContract } from '../contracts/starting';
import { flag, optional, read, text, whole } from '../fields';
import { type JobRow, jobs, type ProposalRow, proposals } from '../marketplace';
import { provider, refuseClosedMethod } from '../money/checkout';
import { pageOfPayment } from '../money/gatewayHosts';
import { definePayable, type PaymentRow, startPayment, takePayment } from '../money/payments';
import { notify } from '../notifications';
import { refuse } from '../refusals';
import { MINUTE_MS, type World } from '../world';
import { alreadyHandled } from './answering';
import { noteStillHiring } from './closing';
import { hireReference, hires, openHires, paymentOfHire } from './hires';
import { tellAbout } from './notices';
import { isWaiting, notNow, proposalFor, waitingOn } from './standing';

const LEFT_ALONE_MS = 60 * MINUTE_MS;

const isHiring = (job: JobRow) => job.status_before_hire !== null;

/** The project waits for the payment. */
function awaitPayment(job: JobRow): void {
  job.status_before_hire ??= job.status;
  Object.assign(job, { status: 'in_progress', awaiting_first_payment: true });
}

/** The last payment that could have come will not come: the project is what it was before. */
function stopWaiting(world: World, job: JobRow): void {
  if (!job.status_before_hire || openHires(world, job.id).length > 0) return;
  Object.assign(job, {
    status: job.status_before_hire,
    status_before_hire: null,
    awaiting_first_payment: false,
  });
  noteStillHiring(world, job);
}

function takeOn(world: World, job: JobRow, proposal: ProposalRow, payment: PaymentRow): void {
  Object.assign(job, {
    status: 'in_progress',
    status_before_hire: null,
    awaiting_first_payment: false,
  });
  proposal.status = 'accepted';
  payment.hire_checkout_state = 'hired';
  const contract = startContract(world, { job, proposal, payment });
  const others = waitingOn(world, job);
  for (const one of others) one.status = 'rejected';
  tellAbout(
    world,
    job,
    'rejected',
    others.map((one) => one.freelancer_id),
  );
  const link = { link_type: 'contract', link_id: contract.id };
  notify(world, proposal.freelancer_id, {
    type: 'proposal_accepted',
    title: ['تم توظيفك', 'You are hired'],
    message: [
      `${job.title}: دفع المشتري، ويمكنك البدء الآن.`,
      `${job.title}: The buyer paid: you can start.`,
    ],
    ...link,
  });
  notify(world, job.client_id, {
    type: 'contract_created',
    title: ['تم تأكيد الدفع وبدأ العقد', 'Payment confirmed: your contract has started'],
    message: [job.title, job.title],
    ...link,
  });
}

definePayable('escrow', {
  transaction_type: 'escrow_fund',
  label: 'Nuvel escrow for milestone: ',
  owns: (world, id) => hires(world).get(id) !== undefined,
  take(world, id, payment) {
    const hire = hires(world).get(id);
    const job = jobs(world).get(hire?.job_id);
    const proposal = proposals(world).get(hire?.proposal_id);
    if (!hire || hire.settled) return false;
    hire.settled = true;
    if (!job || !proposal) return false;
    const isPossible = isHiring(job) && isWaiting(proposal);
    if (isPossible) takeOn(world, job, proposal, payment);
    else stopWaiting(world, job);
    return isPossible;
  },
  giveUp: callOff,
  end: callOff,
});

function callOff(world: World, id: string): void {
  const hire = hires(world).get(id);
  const job = jobs(world).get(hire?.job_id);
  if (!hire || hire.settled) return;
  hire.settled = true;
  if (job) stopWaiting(world, job);
}

/** Payments that nobody came back to, and those whose end a test has told. */
function settleHires(world: World): void {
  world.whenDue((now) => {
    for (const hire of hires(world).filter((one) => !one.settled)) {
      const payment = paymentOfHire(world, hire);
      const isForgotten = Date.parse(hire.created_at) + LEFT_ALONE_MS <= now;
      if (payment?.status === 'pending' && !payment.booked_from && isForgotten)
        payment.status = 'cancelled';
      if (payment?.status === 'completed') {
        // Said to be paid by hand: what a payment page does, too, follows.
        payment.status = 'pending';
        takePayment(world, payment);
      } else if (payment?.status !== 'pending') callOff(world, hire.id);
    }
    return false;
  });
}

const priceChanged = () =>
  refuse(
    409,
    'غيّر البائع عرضه قبل لحظات. راجع العرض الجديد ثم ادفع.',
    'The seller has just changed this offer. Look at the new one, then pay.',
    { body: { code: 'hire_price_changed' } },
  );

export function register(app: FastifyInstance, world: World): void {
  settleHires(world);

  app.post('/proposals/:id/hire', (request) => {
    const { me, proposal, job } = proposalFor(world, request, 'buyer');
    const input = read(request.body, {
      provider: provider(),
      mobile: optional(flag()),
      expected_amount: whole(),
      expected_updated_at: optional(text()),
    });
    if (!isHiring(job) && job.status !== 'open' && job.status !== 'closed') throw notNow();
    if (!isWaiting(proposal)) throw alreadyHandled();
    const { expected_amount, expected_updated_at = proposal.updated_at } = input;
    if (expected_amount !== proposal.bid_amount || expected_updated_at !== proposal.updated_at)
      throw priceChanged();
    refuseClosedMethod(world, input.provider);

    const hire = hires(world).add({
      id: world.id(),
      job_id: job.id,
      proposal_id: proposal.id,
      created_at: world.iso(),
      settled: false,
    });
    const payment = startPayment(world, {
      reference: hireReference(hire.id),
      payer_id: me.id,
      amount: proposal.bid_amount,
      title: job.title,
      provider: input.provider,
    });
    Object.assign(payment, { hire_checkout_state: 'not_hired', hire_checkout_job_id: job.id });
    awaitPayment(job);
    return { payment_redirect_url: pageOfPayment(world, payment) };
  });
}
