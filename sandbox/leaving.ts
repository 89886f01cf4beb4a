/** How people leave: for a while or for good, and with their data. */
import type { FastifyInstance } from 'fastify';
import { accountRecord, mustKnowPassword } from './account';
import { flag, oneOf, optional, read, text } from './fields';
import { sendMail } from './mail';
import { contracts, jobs, orders, proposals, services } from './marketplace';
import { book, movements, unpaidEarnings } from './money/ledger';
import { payments } from './money/payments';
import { isPayoutReady } from './money/payoutAccounts';
import { refuse } from './refusals';
import { signOutEverywhere } from './sessions';
import { type Account, accounts, DAY_MS, languageOf, mustBeSignedIn, type World } from './world';

/** After this time the last card payment has cleared, too. */
const LAST_TRANSFER_MS = 7 * DAY_MS;

export function register(app: FastifyInstance, world: World): void {
  app.delete('/users/account', (request) => {
    const me = mustBeSignedIn(request);
    refuseOpenWork(world, me);
    refuseMoneyUnderWay(world, me);
    me.status = 'deactivated';
    // Whoever comes back resumes them one by one.
    for (const one of services(world).filter((row) => row.freelancer_id === me.id))
      if (one.status === 'active') one.status = 'paused';
    signOutEverywhere(world, me);
    return { status: me.status };
  });

  app.delete('/gdpr/delete', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, {
      confirmation: oneOf('DELETE'),
      reason: text({ max: 100 }),
      accept_payout_first: optional(flag()),
      current_password: optional(text()),
    });
    mustKnowPassword(me, input.current_password);
    refuseOpenWork(world, me);
    if (unpaidEarnings(world, me.id) <= 0) {
      erase(world, me);
      return { state: 'deleted' };
    }
    if (!isPayoutReady(world, me.id))
      throw refuse(
        409,
        'لديك أرباح لم تُحوَّل. أضف حساب استلام الأرباح وأكّده أولاً.',
        'You have earnings to be paid out. Add and confirm your payout account first.',
      );
    me.deletion_requested_at ??= world.iso();
    return { state: 'held' };
  });

  app.post('/gdpr/delete/cancel', (request) => {
    mustBeSignedIn(request).deletion_requested_at = null;
    return { state: 'active' };
  });

  app.post('/gdpr/export', (request) => {
    const me = mustBeSignedIn(request);
    const mine = (table: string, keys: string[]) =>
      world.table(table).filter((row) => keys.some((key) => row[key] === me.id));
    return {
      exported_at: world.iso(),
      account: accountRecord(world, me),
      messages: mine('messages', ['sender_id']),
      orders: mine('orders', ['client_id', 'freelancer_id']),
      services: mine('services', ['freelancer_id']),
      reviews: mine('reviews', ['reviewer_id']),
    };
  });

  world.whenDue((now) => {
    const due = accounts(world).filter(
      ({ status, deletion_requested_at: since }) =>
        status === 'active' && since !== null && Date.parse(since) + LAST_TRANSFER_MS <= now,
    );
    for (const person of due) {
      payOut(world, person);
      erase(world, person);
    }
    return due.length > 0;
  });
}

function payOut(world: World, person: Account): void {
  const amount = unpaidEarnings(world, person.id);
  if (amount > 0)
    book(world, { user_id: person.id, transaction_type: 'payout', direction: 'out', amount });
}

/** What others may still read of the person says only that they are gone. */
function erase(world: World, person: Account): void {
  sendMail(world, {
    to: person.email,
    subject: 'حُذف حسابك / Your account is deleted',
    text: 'حُذف حسابك في نوفيل نهائياً. / Your Nuvel account is permanently deleted.',
  });
  signOutEverywhere(world, person);
  Object.assign(person, {
    status: 'deleted',
    deletion_requested_at: null,
    first_name: languageOf(person) === 'en' ? 'Deleted user' : 'مستخدم محذوف',
    last_name: '',
    display_name: null,
    username: `deleted_${person.id.slice(0, 8)}`,
    former_usernames: [],
    avatar_url: null,
    phone: null,
    bio: '',
    city: '',
    title: '',
    skills: [],
  } satisfies Partial<Account>);
  for (const service of services(world).filter((one) => one.freelancer_id === person.id))
    service.status = 'archived';
  for (const bid of proposals(world).filter((one) => one.freelancer_id === person.id))
    if (bid.status === 'pending' || bid.status === 'shortlisted') bid.status = 'withdrawn';
  for (const job of jobs(world).filter((one) => one.client_id === person.id))
    if (['draft', 'pending_review', 'open'].includes(job.status)) job.status = 'closed';
}

/** Whoever is away for a while would not see it arrive. */
function refuseMoneyUnderWay(world: World, me: Account): void {
  const isPaying = payments(world).find(
    (one) => one.payer_id === me.id && one.status === 'pending' && one.booked_from !== null,
  );
  const isWithdrawing = movements(world).find(
    (one) =>
      one.user_id === me.id &&
      one.transaction_type === 'payout' &&
      (one.status === 'pending' || one.status === 'processing'),
  );
  if (isPaying || isWithdrawing || me.deletion_requested_at)
    throw refuse(
      409,
      'لديك دفعة أو سحب قيد التنفيذ. حاول بعد اكتماله.',
      'A payment or withdrawal is under way. Try again when it is done.',
    );
}

const OPEN_STATES = ['pending_requirements', 'in_progress', 'revision_requested', 'delivered'];

function refuseOpenWork(world: World, me: Account): void {
  const isMine = (one: { client_id?: string; freelancer_id?: string }) =>
    one.client_id === me.id || one.freelancer_id === me.id;
  const open =
    orders(world).find((one) => isMine(one) && [...OPEN_STATES, 'disputed'].includes(one.status)) ??
    contracts(world).find((one) => isMine(one) && ['active', 'disputed'].includes(one.status));
  if (open)
    throw refuse(
      409,
      'أنهِ طلباتك وعقودك المفتوحة أولاً.',
      'Finish your open orders and contracts first.',
    );
}
