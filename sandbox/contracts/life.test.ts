/** @jest-environment node */
import type { MilestoneAction } from '@/core/records/projects';
import { type ContractRow, contracts } from '../marketplace';
import { movements } from '../money/ledger';
import { payments } from '../money/payments';
import { act, ownSandbox, send } from '../testCalls';
import { DAY_MS, HOUR_MS, idFor } from '../world';

/**
 * The tests rely on finding the same starting records each time: every case of the split below
 * expects 60,000 in the last milestone, though an earlier case has used it up.
 */
const sandbox = ownSandbox();

type Who = 'buyer' | 'seller';
const call = (who: Who, method: string, path: string, body?: unknown) =>
  act(sandbox, `${who}@nuvel.test`, method, path, body);

/**
 * Looked up at each call rather than kept in a constant, so a test reads from the world that is in
 * use when it runs.
 */
const contractOf = (name: string) => contracts(sandbox.world).get(idFor(`contracts/${name}`))!;
const shopApp = () => contractOf('shop app');
const giftLists = () => contractOf('gift lists');

/**
 * The state is both statuses in one string, and a missing escrow status reads as the word null:
 * "pending null" is unpaid with no payment started. The first match counts, so once a step has
 * changed the state the same words may find another milestone or none; tests that go on keep the
 * id or the object.
 */
const milestoneIn = (contract: ContractRow, state: string) =>
  contract.milestones.find((one) => `${one.status} ${one.escrow_status}` === state)!;

const step = (who: Who, id: string, name: string, body?: unknown) =>
  call(who, 'POST', `/contracts/milestones/${id}/${name}`, body);

/**
 * Does not check the answer, so callers can look at refusals as well as at the page's address.
 */
const fund = (id: string, provider = 'qi_card') =>
  call('buyer', 'POST', '/payments/escrow/fund', { milestone_id: id, provider, mobile: true });

const endPage = (address: string, ending: string) =>
  send(sandbox, 'POST', `${address}?ending=${ending}`);

/** What each of the two got in the end. */
function sums(milestoneId: string) {
  // Entries that merely hold money are left out; what is summed has gone back, to the seller or to
  // the platform.
  const of = (type: string) =>
    movements(sandbox.world)
      .filter((one) => one.milestone_id === milestoneId && one.direction !== 'held')
      .filter((one) => one.transaction_type === type)
      .reduce((sum, one) => sum + one.amount, 0);
  return { back: of('escrow_refund'), earned: of('escrow_release'), fee: of('platform_fee') };
}

const REVISION = { action: 'request_revision', feedback: 'Larger prices, please' };
const WORK = { submission_note: 'Here it is', deliverables: ['https://files.example/work.zip'] };

test('a milestone from its payment to the seller, and the contract with it', async () => {
  const contract = giftLists();
  const { id } = contract.milestones[0]!;
  const { payment_redirect_url } = (await fund(id)).body;
  await endPage(payment_redirect_url, 'paid');
  // The second request opens no page, because hasArrived finds the milestone paid.
  expect((await fund(id)).body).toEqual({ already_paid: true });
  // Funding ends the wait but pays nobody yet: amount_paid stays 0 until the work is approved.
  expect(contract).toMatchObject({ awaiting_funding: false, amount_paid: 0 });

  // Each row holds who acts, the step, its body, and then the status and the actions left to that
  // same person. The work is handed in twice because the buyer sends it back once.
  const road: [Who, string, object | undefined, string, MilestoneAction[]][] = [
    ['seller', 'start', undefined, 'in_progress', ['submit', 'dispute']],
    ['seller', 'submit', WORK, 'submitted', ['dispute']],
    ['buyer', 'review', REVISION, 'revision_requested', ['dispute']],
    ['seller', 'submit', WORK, 'submitted', ['dispute']],
    ['buyer', 'review', { action: 'approve' }, 'paid', []],
  ];
  for (const [who, name, body, status, available_actions] of road) {
    const other = who === 'buyer' ? 'seller' : 'buyer';
    const unread = async () => (await call(other, 'GET', '/notifications/unread-count')).body.count;
    const before = await unread();
    // The wrong side tries while the step is still open, so the 403 is about the person and not
    // about the state. It must change nothing, or the right side's turn below would fail.
    expect((await step(other, id, name, body)).status).toBe(403);
    const answer = await step(who, id, name, body);
    expect(answer.body).toMatchObject({ status, available_actions });
    expect(await unread()).toBeGreaterThan(before);
    // The same call once more, from the right side, now meets a status that has moved on: 409
    // instead of 403.
    expect((await step(who, id, name, body)).status).toBe(409);
  }
  // A tenth of 125,000 is the fee of 12,500, which leaves 112,500 for the seller. The contract's
  // amount_paid counts the full price.
  expect(sums(id)).toEqual({ back: 0, earned: 112_500, fee: 12_500 });
  expect(contract).toMatchObject({ status: 'completed', amount_paid: 125_000 });

  const lookup = `/messages/conversations/lookup-by-contract?contract_id=${contract.id}`;
  const { conversation_id } = (await call('seller', 'GET', lookup)).body;
  const chat = await call('seller', 'GET', `/messages/conversations/${conversation_id}`);
  // Newest first. The last approval leaves two entries, the milestone's and then the contract's,
  // since no other work was left.
  expect(
    chat.body.messages.map((one: { attachments: [{ event: string }] }) => one.attachments[0].event),
  ).toEqual([
    'contract_completed',
    'milestone_approved',
    'milestone_submitted',
    'milestone_revision_requested',
    'milestone_submitted',
    'milestone_started',
    'milestone_funded',
    'contract_created',
  ]);
});

describe('payment attempts', () => {
  test.each(['cancelled', 'failed'])('%s at the gateway: it can be paid again', async (ending) => {
    const { id } = milestoneIn(shopApp(), 'pending null');
    await endPage((await fund(id)).body.payment_redirect_url, ending);
    await call('buyer', 'GET', `/contracts/${shopApp().id}`);
    // Found under "pending null" again with the same id: the attempt is gone, and as no money had
    // come in, no refund is noted on the milestone.
    expect(milestoneIn(shopApp(), 'pending null').id).toBe(id);
  });

  test('one counts at a time; the money of the others goes back', async () => {
    // This milestone has been refunded before, so it already has an older payment; that is why
    // only the last two are compared at the end.
    const milestone = milestoneIn(shopApp(), 'pending refunded');
    // The provider matters: a dropped zain_cash attempt stays pending, so its page can still be
    // paid after the switch to another one.
    const first = (await fund(milestone.id, 'zain_cash')).body.payment_redirect_url;
    expect((await fund(milestone.id, 'zain_cash')).body.payment_redirect_url).toBe(first);
    const second = (await fund(milestone.id, 'switch')).body.payment_redirect_url;
    expect(second).not.toBe(first);
    await endPage(first, 'paid');
    // The money of the first page has come, but the milestone points to the second attempt and
    // goes on waiting for it.
    expect(milestone.escrow_status).toBe('pending');
    await endPage(second, 'paid');
    expect(milestone.escrow_status).toBe('funded');
    const made = payments(sandbox.world).filter((one) => one.reference.includes(milestone.id));
    expect(made.slice(-2).map((one) => one.status)).toEqual(['refunded', 'completed']);
  });

  test('dropped in the second in which its money arrives: it is funded, and says so', async () => {
    const { id } = milestoneIn(shopApp(), 'pending null');
    // With this ending the gateway has the money while the milestone does not show it yet.
    await endPage((await fund(id)).body.payment_redirect_url, 'paid_told_later');
    const { pending_escrow_id } = shopApp().milestones.find((one) => one.id === id)!;
    const path = `/payments/escrow/${pending_escrow_id}/cancel`;
    // The seller did not pay, so the attempt is refused as if it did not exist. This goes first
    // because it stops before hasArrived and leaves the payment unbooked for the buyer's call.
    expect((await call('seller', 'POST', path)).status).toBe(404);
    expect((await call('buyer', 'POST', path)).status).toBe(409);
    expect(shopApp().milestones.find((one) => one.id === id)!.escrow_status).toBe('funded');
  });

  test('nobody pays: it ends by itself after an hour', async () => {
    const milestone = milestoneIn(shopApp(), 'pending pending');
    // After 59 minutes the attempt still counts. One minute more makes the full hour, and the
    // comparison in endAttempts includes that moment.
    sandbox.world.advance(59 * 60_000);
    expect(milestone.pending_escrow_id).not.toBeNull();
    sandbox.world.advance(60_000);
    expect(milestone).toMatchObject({ escrow_status: null, pending_escrow_id: null });
  });

  test('a test pays it by its record, as the page would', async () => {
    const milestone = milestoneIn(shopApp(), 'pending pending');
    const path = `payments/${milestone.pending_escrow_id}`;
    // Only the status is written here. settle then lets endAttempts find the completed attempt and
    // do the booking that a real payment would have done.
    await send(sandbox, 'POST', '/sandbox/set', { path, patch: { status: 'completed' } });
    sandbox.world.settle();
    expect(milestone.escrow_status).toBe('funded');
    // The slice cuts off "payments/" and leaves the id. A single entry shows that the payment was
    // booked once, not twice.
    const paid = movements(sandbox.world).filter((one) => one.payment_id === path.slice(9));
    expect(paid.map((one) => one.direction)).toEqual(['out']);
  });

  test('money for a milestone that is gone goes back', async () => {
    const { id } = milestoneIn(shopApp(), 'pending null');
    // Again zain_cash, whose page can be paid after the attempt was dropped. By then the milestone
    // is deleted, so take finds nothing to fund and the payment ends as refunded.
    const page = (await fund(id, 'zain_cash')).body.payment_redirect_url;
    const { pending_escrow_id } = shopApp().milestones.find((one) => one.id === id)!;
    await call('buyer', 'POST', `/payments/escrow/${pending_escrow_id}/cancel`);
    expect((await call('buyer', 'DELETE', `/contracts/milestones/${id}`)).status).toBe(204);
    await endPage(page, 'paid');
    expect(payments(sandbox.world).get(pending_escrow_id)!.status).toBe('refunded');
  });
});

// The 30 frozen days do not count. The others add up to 5 days and 23 hours, still submitted, and
// then to 6 days and 1 hour, paid. With a limit of ten days, the work has about four behind it
// when the test starts.
test('work counts as approved after ten days, which stand still while the staff look at it', async () => {
  const { world } = sandbox;
  const contract = shopApp();
  const milestone = milestoneIn(contract, 'submitted funded');
  world.advance(5 * DAY_MS);
  contract.frozen_at = world.iso();
  world.advance(30 * DAY_MS);
  expect(milestone.status).toBe('submitted');
  contract.frozen_at = null;
  world.advance(DAY_MS - HOUR_MS);
  expect(milestone.status).toBe('submitted');
  world.advance(2 * HOUR_MS);
  expect(milestone.status).toBe('paid');
  // What is left of 200,000 after the fee of a tenth.
  expect(sums(milestone.id).earned).toBe(180_000);
});

// The empty link becomes an empty list, so handing in nothing is refused too. The fourth case has
// an upload path on another host: a path that looks right is not enough.
test.each([
  ['', 422],
  ['https://wa.me/964770', 422],
  ['/uploads/attachments/of-somebody-else.pdf', 422],
  ['https://files.example/uploads/attachments/looks-like-ours.pdf', 422],
  ['https://files.example/work.zip', 200],
])('handed in with "%s": %i', async (link, status) => {
  const { id } = milestoneIn(shopApp(), 'in_progress funded');
  const answer = await step('seller', id, 'submit', { deliverables: link ? [link] : [] });
  expect(answer.status).toBe(status);
});

describe('ending a contract early', () => {
  const REASON = { reason: 'We agreed to stop here' };

  // The states follow the order of checks in lateCancelState. Two days late is under the seven
  // days of patience, so there is no reason to show, only a later date. A freeze is named before
  // that date is looked at, and other funded work comes last.
  test.each<[string, string, object]>([
    ['wholesale page', 'open', { available_actions: expect.arrayContaining(['late_cancel']) }],
    ['season banners', 'too early', { days_overdue: 2, late_cancel_reason: null }],
    ['courier link', 'frozen', { late_cancel_reason: 'frozen' }],
    ['shop app', 'other work', { late_cancel_reason: 'other_work_active' }],
  ])('late work on "%s": %s', async (name, state, shown) => {
    const contract = contractOf(name);
    const { id } = milestoneIn(contract, 'in_progress funded');
    const { milestones } = (await call('buyer', 'GET', `/contracts/${contract.id}`)).body;
    expect(milestones.find((one: { id: string }) => one.id === id)).toMatchObject(shown);
    const isOpen = state === 'open';
    expect((await step('buyer', id, 'late-cancel')).status).toBe(isOpen ? 200 : 409);
    if (!isOpen) return;
    // What earlier work had earned stays paid, 130,000. The late milestone's 140,000 goes back
    // whole, with no fee taken.
    expect(contract).toMatchObject({ status: 'cancelled', amount_paid: 130_000 });
    expect(sums(id)).toEqual({ back: 140_000, earned: 0, fee: 0 });
  });

  test('the buyer may not while work goes on that is paid for; the seller may', async () => {
    const path = `/contracts/${contractOf('season banners').id}/cancel`;
    // The refusal must leave the contract active, since the seller cancels the same one next.
    expect((await call('buyer', 'POST', path, REASON)).status).toBe(409);
    const { body } = await call('seller', 'POST', path, REASON);
    expect(body).toMatchObject({ status: 'cancelled' });
    expect(body.milestones[0]).toMatchObject({
      status: 'pending',
      escrow_status: 'refunded',
      available_actions: [],
    });
  });

  // Tried as the seller, because begun work does not stop that side; for the buyer a refusal could
  // come from that rule instead.
  test('nobody may during a dispute', async () => {
    const path = `/contracts/${shopApp().id}/cancel`;
    expect((await call('seller', 'POST', path, REASON)).status).toBe(409);
  });
});

describe('the total, split anew', () => {
  const add = (amount: number, from?: string) =>
    call('buyer', 'POST', `/contracts/${shopApp().id}/milestones`, {
      milestones: [{ title: 'Opening day', amount }],
      take_from_milestone_id: from,
    });
  const source = () => shopApp().milestones.at(-1)!;

  // The free money is used first and the last milestone gives the rest: 95,000 takes 55,000 from
  // it and leaves 5,000. At 100,000 it is used up and disappears, shown as null. 95,001 would
  // leave 4,999, which is too little for a milestone, and 100,001 is more than both hold.
  test.each([
    // 40,000 are free, and the last milestone holds 60,000.
    [40_000, 60_000],
    [95_000, 5_000],
    [100_000, null],
    [95_001, 'refused'],
    [100_001, 'refused'],
  ])('a milestone of %i leaves the last one with %s', async (amount, left) => {
    // Kept from before the call, because afterwards the last milestone may be the new one.
    const { id } = source();
    const total = shopApp().total_amount;
    const answer = await add(amount, id);
    expect(answer.status).toBe(left === 'refused' ? 422 : 200);
    const rest = shopApp().milestones.find((one) => one.id === id);
    expect(rest?.amount ?? null).toBe(left === 'refused' ? 60_000 : left);
    // Splitting only moves money within the contract, unlike extra work, which raises the total.
    expect(shopApp().total_amount).toBe(total);
  });

  test('not out of one that is being paid', async () => {
    // 50,000 is more than the 40,000 that are free, so it would have to take from a milestone
    // whose payment page already asks for the old amount.
    expect((await add(50_000, milestoneIn(shopApp(), 'pending pending').id)).status).toBe(409);
  });
});

test('extra work: proposed, answered once, and never more than three wait', async () => {
  const { id, total_amount } = shopApp();
  const path = `/contracts/${id}/scope-changes`;
  const extra = { title: 'Stickers', amount: 20_000 };
  expect((await call('seller', 'POST', path, extra)).status).toBe(200);
  // One more proposal passes and the next does not, so two were waiting when the test began.
  expect((await call('seller', 'POST', path, extra)).status).toBe(409);
  const [change] = (await call('buyer', 'GET', path)).body.changes;
  expect(change).toMatchObject({ ...extra, status: 'pending', seller_receives: 18_000 });

  const answer = (who: Who, name: string) =>
    call(who, 'POST', `/contracts/scope-changes/${change.id}/${name}`, {});
  // The seller may not accept an own proposal, and the refusal leaves it pending for the buyer.
  expect((await answer('seller', 'accept')).status).toBe(403);
  expect((await answer('buyer', 'accept')).body).toMatchObject({
    status: 'accepted',
    total_before: total_amount,
    total_after: total_amount + 20_000,
  });
  expect((await answer('seller', 'withdraw')).status).toBe(409);
  expect(shopApp().milestones.at(-1)).toMatchObject({ ...extra, status: 'pending' });
  // The buyer's own extra needs no answer. It adds another 20,000, which makes 40,000 with the
  // accepted proposal.
  expect((await call('buyer', 'POST', path, extra)).body.status).toBe('accepted');
  expect(shopApp().total_amount).toBe(total_amount + 40_000);
});

test('whoever is a second too late reads what came first', async () => {
  const { id } = milestoneIn(shopApp(), 'submitted funded');
  const dispute = { reason: 'communication', description: 'No answer to my questions for a week.' };
  // The seller's dispute comes first and moves the milestone out of submitted, so the buyer's
  // approval is told about the dispute.
  await call('seller', 'POST', `/disputes/milestones/${id}`, dispute);
  const approval = await step('buyer', id, 'review', { action: 'approve' });
  expect(approval.body.detail).toMatch(/A dispute was opened/);

  const contract = contractOf('season banners');
  // Found before the cancellation, which changes the state it is looked up by. The buyer's refused
  // attempt leaves it as it is; the seller's goes through, and handing in the work is then
  // answered with the cancellation.
  const begun = milestoneIn(contract, 'in_progress funded');
  const reason = { reason: 'I no longer need it' };
  const early = await call('buyer', 'POST', `/contracts/${contract.id}/cancel`, reason);
  expect(early.body.detail).toMatch(/The seller has started/);
  await call('seller', 'POST', `/contracts/${contract.id}/cancel`, reason);
  expect((await step('seller', begun.id, 'submit', WORK)).body.detail).toMatch(/was cancelled/);
});
