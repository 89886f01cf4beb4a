/** Where earnings can be sent. What is saved changes only through a link in a mail. */
import type { FastifyInstance } from 'fastify';
import type {
  HolderRelationship,
  PayoutAccount,
  PayoutProvider,
  PayoutRules,
  QiCardTarget,
} from '@/core/records/money';
import { nullable, oneOf, optional, read, text } from '../fields';
import { sendMail } from '../mail';
import { notify } from '../notifications';
import { notFound, refuse, refuseField } from '../refusals';
import { settings } from '../system';
import { accounts, DAY_MS, defineTable, HOUR_MS, mustBeSignedIn, type World } from '../world';

/**
 * What a confirmation link may replace. `fib_phone` is not among them, so neither saving nor a
 * change request can touch it.
 */
type SavedFields = Pick<
  PayoutAccount,
  | 'qi_card_phone'
  | 'qi_card_holder_name'
  | 'qi_card_account_number'
  | 'qi_card_payout_target'
  | 'zain_cash_phone'
  | 'zain_cash_holder_name'
  | 'holder_relationship'
>;

/**
 * `needs_update` is left out because it is worked out on each read from the rules of that moment;
 * a stored copy would go stale when the rules change.
 */
interface PayoutAccountRow extends Omit<PayoutAccount, 'needs_update'> {
  user_id: string;
  /**
   * The review is counted from here: a pending account is approved one day later.
   */
  created_at: string;
  /** What the link in the latest mail makes of the account, and what came of it. */
  change: { token: string; values: SavedFields; end: 'confirmed' | 'cancelled' | null } | null;
}

export const payoutAccounts = defineTable<PayoutAccountRow>('payout_accounts', {
  make: (world, id) => newPayoutAccount(world, { id, user_id: '', provider: 'qi_card' }),
});

/**
 * `given` is spread last and wins over the defaults. Unless it says otherwise, an account starts
 * as pending and waits for its review.
 */
export const newPayoutAccount = (
  world: World,
  given: Partial<PayoutAccountRow> & Pick<PayoutAccountRow, 'id' | 'user_id' | 'provider'>,
): PayoutAccountRow => ({
  status: 'pending',
  qi_card_phone: null,
  qi_card_holder_name: null,
  qi_card_account_number: null,
  qi_card_payout_target: null,
  zain_cash_phone: null,
  zain_cash_holder_name: null,
  fib_phone: null,
  holder_relationship: null,
  payout_hold_until: null,
  pending_change: null,
  created_at: world.iso(),
  change: null,
  ...given,
});

/**
 * A card account number must pass the minimum, the maximum and the list of lengths. Eleven digits
 * lie between 10 and 12 but are refused, because 11 is not in the list.
 */
const RULES: PayoutRules = {
  qicard_account_number_min_digits: 10,
  qicard_account_number_max_digits: 12,
  qicard_account_number_lengths: [10, 12],
  destination_hold_hours: 48,
  change_link_ttl_hours: 24,
  minimum_payout_iqd: 10_000,
};

/** `settings/payout-rules` changes them. */
export function payoutRules(world: World): PayoutRules {
  // The row's own `id` is dropped so that it does not end up among the rules. Without a row the
  // defaults stand. A changed list such as the lengths replaces the default list as a whole.
  const { id: _id, ...changes } = settings(world).get('payout-rules') ?? {};
  return { ...RULES, ...changes };
}

// ---- What is known of an account ----

const accountsOf = (world: World, userId: string) =>
  payoutAccounts(world).filter((one) => one.user_id === userId);

/** Some account can receive money, now or once its hold has ended. */
export const isPayoutReady = (world: World, userId: string) =>
  accountsOf(world, userId).some((one) => one.status === 'verified' && one.provider !== 'fib');

/**
 * Leads from a provider to the field with its phone. `HOLDERS` does the same for names but has no
 * entry for fib, so code that needs a holder must rule fib out first.
 */
const PHONES = {
  qi_card: 'qi_card_phone',
  zain_cash: 'zain_cash_phone',
  fib: 'fib_phone',
} as const;
const HOLDERS = { qi_card: 'qi_card_holder_name', zain_cash: 'zain_cash_holder_name' } as const;

/** Saved details that no longer pass. */
function outdatedFields(world: World, row: PayoutAccountRow): PayoutAccount['needs_update'] {
  // Only the phone of the row's own provider is looked at. A missing value is not outdated;
  // `refuseIncomplete` deals with those.
  const phone = row[PHONES[row.provider]];
  const number = row.qi_card_account_number;
  return [
    ...(phone && !isMobile(phone) ? (['phone'] as const) : []),
    ...(number && !fitsRules(payoutRules(world), number) ? (['account_number'] as const) : []),
  ];
}

export const accountsFor = (world: World, userId: string): PayoutAccount[] =>
  accountsOf(world, userId).map((row) => {
    // `change` holds the token of the mailed link and the full new values. It must stay out of the
    // answer, since the token alone is enough to confirm a change; the app sees `pending_change`
    // instead.
    const { user_id: _owner, created_at: _created, change: _change, ...account } = row;
    return { ...account, needs_update: outdatedFields(world, row) };
  });

/** The last digits of what money is sent to. */
export function tailOf(row: PayoutAccountRow): string {
  // Only an explicit `card_account` target uses the account number. A wallet, or a card account
  // with no target saved, is shown by its phone.
  const isCard = row.provider === 'qi_card' && row.qi_card_payout_target === 'card_account';
  const destination = isCard ? row.qi_card_account_number : row[PHONES[row.provider]];
  // Anything but digits goes first, so +9647701234567 gives 4567. With no destination saved the
  // tail is empty.
  return (destination ?? '').replace(/\D/g, '').slice(-TAIL);
}

const TAIL = 4;

// ---- What people type, as it is kept ----

const asciiDigits = (typed: string) =>
  typed.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 0xf));

/**
 * The one form in which phones are kept: +9647 and nine more digits.
 */
const isMobile = (phone: string) => /^\+9647\d{9}$/.test(phone);

function readPhone(field: string, typed: string): string {
  // Brings the usual ways of writing a number to one form. "0770 123 4567" becomes 07701234567,
  // loses its 0 and gets +964 in front: +9647701234567. "00964 770 123 4567" loses 00, then 964,
  // and ends the same. Whatever does not fit after that is refused under the caller's field name.
  const digits = asciiDigits(typed).replace(/\D/g, '').replace(/^00/, '');
  const phone = `+964${digits.replace(/^(964|0)/, '')}`;
  if (isMobile(phone)) return phone;
  throw refuseField(
    field,
    'أدخل رقم موبايل عراقياً يبدأ بـ 07.',
    'Enter an Iraqi mobile number that starts with 07.',
  );
}

function fitsRules(rules: PayoutRules, number: string): boolean {
  // With no list of lengths, or an empty one, only the minimum and the maximum count.
  const lengths = rules.qicard_account_number_lengths ?? [];
  return (
    /^\d+$/.test(number) &&
    number.length >= rules.qicard_account_number_min_digits &&
    number.length <= rules.qicard_account_number_max_digits &&
    (lengths.length === 0 || lengths.includes(number.length))
  );
}

function readNumber(world: World, field: string, typed: string): string {
  // Spaces, hyphens and invisible marks of writing direction, which can come along when a number
  // is pasted from Arabic text, are removed. Any other character stays and makes the number fail.
  const number = asciiDigits(typed).replace(/[\s\-\u200e\u200f\u2066-\u2069]/g, '');
  if (fitsRules(payoutRules(world), number)) return number;
  throw refuseField(
    field,
    'رقم حساب كي كارد من ١٠ أو ١٢ رقماً.',
    'A Qi Card account number has 10 or 12 digits.',
  );
}

const readName = (typed: string) => typed.trim().replace(/\s+/g, ' ');

/**
 * fib is missing on purpose of the type `PaidTo` too: an account of that kind can be listed but
 * not saved or changed through these routes.
 */
const provider = () => oneOf('qi_card', 'zain_cash');
const target = () => oneOf('superqi_wallet', 'card_account');
const relationship = () =>
  nullable(oneOf('self', 'parent', 'spouse', 'sibling', 'child', 'relative'));
const phone = () => optional(text({ max: 40 }));
const number = () => optional(text({ max: 64 }));
const name = () => optional(text({ max: 128 }));

// ---- Saving ----

function readAccount(world: World, userId: string, body: unknown) {
  const input = read(body, {
    provider: provider(),
    holder_relationship: relationship(),
    qi_card_phone: phone(),
    qi_card_holder_name: name(),
    qi_card_account_number: number(),
    qi_card_payout_target: optional(target()),
    zain_cash_phone: phone(),
    zain_cash_holder_name: name(),
  });
  // The account already saved for this provider, if there is one. `typed` compares with it, so a
  // value sent back unchanged skips the checks and an old phone that no longer passes does not
  // block adding something else.
  const known = accountsOf(world, userId).find((one) => one.provider === input.provider);
  /** Saved values come back as they are, also those that no longer pass. */
  const typed = (field: keyof SavedFields) =>
    input[field] === known?.[field] ? undefined : input[field];
  const isQiCard = input.provider === 'qi_card';
  const phoneField = PHONES[input.provider];
  const holderField = HOLDERS[input.provider];
  const typedPhone = typed(phoneField);
  const typedName = typed(holderField);
  const typedNumber = typed('qi_card_account_number');
  const goesTo = input.qi_card_payout_target;
  // Holds only what was really sent: an empty part spreads to nothing. Phone and name are read
  // from the fields of the chosen provider alone, and an account number is ignored when the money
  // goes to the wallet.
  const sent: SavedFields = {
    ...(input.holder_relationship && { holder_relationship: input.holder_relationship }),
    ...(typedPhone && { [phoneField]: readPhone(phoneField, typedPhone) }),
    ...(typedName && { [holderField]: readName(typedName) }),
    ...(isQiCard && goesTo && { qi_card_payout_target: goesTo }),
    ...(isQiCard &&
      typedNumber &&
      goesTo !== 'superqi_wallet' && {
        qi_card_account_number: readNumber(world, 'qi_card_account_number', typedNumber),
      }),
  };
  return { provider: input.provider, known, sent };
}

type PaidTo = Exclude<PayoutProvider, 'fib'>;

/** Adds what is missing; a saved value is never replaced here. */
function saveAccount(world: World, userId: string, body: unknown): void {
  const { provider: paidBy, known, sent } = readAccount(world, userId, body);
  // A new row stays outside the table until the last line, so a refused request leaves no
  // half-filled account behind.
  const row =
    known ?? newPayoutAccount(world, { id: world.id(), user_id: userId, provider: paidBy });
  const fields = Object.entries(sent) as [keyof SavedFields, string][];
  // An empty field may be filled, but a filled one may not get another value. The values are
  // compared in their kept form, so typing 0770 123 4567 over a saved +9647701234567 is no change
  // and passes.
  if (fields.some(([field, value]) => row[field] && row[field] !== value))
    throw refuse(
      409,
      'تغيير البيانات المحفوظة يحتاج رابط تأكيد.',
      'Saved details change only through a confirmation link.',
    );
  // Checks a merged copy before the row is touched; after this nothing can refuse any more.
  refuseIncomplete({ ...row, ...sent });
  Object.assign(row, sent);
  payoutAccounts(world).add(row);
}

/**
 * Expects the account as it would look after saving. Both providers need a phone, and a holder's
 * name needs the relationship beside it. The checks stop at the first gap, so the person is told
 * of one field at a time.
 */
function refuseIncomplete(row: PayoutAccountRow): void {
  const paidBy = row.provider as PaidTo;
  if (!row[PHONES[paidBy]])
    throw refuseField(PHONES[paidBy], 'أدخل رقم الهاتف.', 'Enter the phone number.');
  if (row[HOLDERS[paidBy]] && !row.holder_relationship)
    throw refuseField('holder_relationship', 'اختر صاحب الحساب.', 'Choose whose account this is.');
  // For this provider the holder's name may be missing; what follows concerns card accounts only.
  if (paidBy === 'zain_cash') return;
  if (!row.qi_card_holder_name)
    throw refuseField('qi_card_holder_name', 'أدخل اسم صاحب الحساب.', 'Enter the holder name.');
  // A target that was never chosen counts as the card here, so only an explicit wallet does
  // without an account number.
  if (!row.qi_card_account_number && row.qi_card_payout_target !== 'superqi_wallet')
    throw refuseField('qi_card_account_number', 'أدخل رقم الحساب.', 'Enter the account number.');
}

// ---- Changing what is saved ----

/** Keeps the saved values, and mails the link that replaces them. */
export function askForChange(world: World, userId: string, body: unknown): { sent_to: string } {
  // The fields have plain names here, unlike those of `saveAccount`, so a refusal must name
  // `phone` or `account_number`; the provider decides later which saved field is meant.
  const input = read(body, {
    provider: provider(),
    holder_relationship: relationship(),
    phone: phone(),
    payout_target: optional(target()),
    account_number: number(),
    holder_name: name(),
  });
  // There must be an account to change. The first details go through `saveAccount` and need no
  // mail.
  const row = accountsOf(world, userId).find((one) => one.provider === input.provider);
  const owner = accounts(world).get(userId);
  if (!row || !owner) throw notFound();

  const newPhone = input.phone && readPhone('phone', input.phone);
  const newNumber =
    input.account_number && readNumber(world, 'account_number', input.account_number);
  const newName = input.holder_name && readName(input.holder_name);
  const goesTo = input.payout_target as QiCardTarget | undefined;
  const holder = input.holder_relationship as HolderRelationship | null;
  if (!newPhone && !newNumber && !newName && !goesTo && !holder)
    throw refuse(422, 'هذه هي البيانات المحفوظة نفسها.', 'These details are saved already.');
  // Moving to the card needs a number from somewhere: one sent along now, or one saved earlier.
  if (goesTo === 'card_account' && !newNumber && !row.qi_card_account_number)
    throw refuseField('account_number', 'أدخل رقم الحساب.', 'Enter the account number.');

  const token = world.id();
  const { change_link_ttl_hours } = payoutRules(world);
  // The saved values stay in use until the link is opened. A new request overwrites the last one
  // together with its token, so only the link in the latest mail is still found.
  row.change = {
    token,
    end: null,
    values: {
      ...(newPhone && { [PHONES[input.provider]]: newPhone }),
      ...(newNumber && { qi_card_account_number: newNumber }),
      ...(newName && { [HOLDERS[input.provider]]: newName }),
      ...(goesTo && { qi_card_payout_target: goesTo }),
      ...(holder && { holder_relationship: holder }),
    },
  };
  // The part of the change that its owner may see: phone and account number appear only as their
  // last four digits. `confirmChange` also needs this to be present, so clearing it makes the link
  // useless.
  row.pending_change = {
    ...(newPhone && { phone_tail: newPhone.slice(-TAIL) }),
    ...(newNumber && { account_number_tail: newNumber.slice(-TAIL) }),
    ...(newName && { holder_name: newName }),
    ...(goesTo && { payout_target: goesTo }),
    ...(holder && { holder_relationship: holder }),
    expires_at: world.iso(change_link_ttl_hours * HOUR_MS),
  };
  sendMail(world, {
    to: owner.email,
    subject: 'أكّد تغيير بيانات استلام أرباحك / Confirm your new payout details',
    text: 'افتح الرابط لتأكيد التغيير. إن لم تطلبه فتجاهل هذه الرسالة. / Open the link to confirm the change. If you did not ask for it, ignore this mail.',
    link: `${world.site}/confirm-payout-change?token=${token}`,
  });
  return { sent_to: owner.email };
}

/** False for a link that is too old, was replaced or called off. */
export function confirmChange(world: World, token: string): boolean {
  const row = payoutAccounts(world).find((one) => one.change?.token === token);
  if (!row?.change || row.change.end === 'cancelled') return false;
  // Opening the link a second time succeeds again, but neither applies the values anew nor
  // restarts the hold.
  if (row.change.end === 'confirmed') return true;
  // The change was neither confirmed nor called off, yet its visible part is gone: its time ran
  // out and the timed check below removed it.
  if (!row.pending_change) return false;
  // `values` has only the fields that were asked for, so the others keep what they had.
  Object.assign(row, row.change.values);
  row.change.end = 'confirmed';
  row.pending_change = null;
  const hold = payoutRules(world).destination_hold_hours;
  // Counted from the confirmation, not from the request. With the default rules a link opened on
  // Monday at noon holds payouts until Wednesday at noon, and a further confirmed change starts
  // the time again.
  row.payout_hold_until = world.iso(hold * HOUR_MS);
  notify(world, row.user_id, {
    type: 'system_alert',
    title: ['تغيّرت بيانات استلام أرباحك', 'Your payout details have changed'],
    message: [
      `يُتاح السحب إلى البيانات الجديدة بعد ${hold.toLocaleString('ar-IQ')} ساعة.`,
      `Withdrawals to the new details open after ${hold} hours.`,
    ],
    link_type: 'payments',
  });
  return true;
}

function cancelChange(world: World, userId: string, paidBy: string): void {
  const row = accountsOf(world, userId).find((one) => one.provider === paidBy);
  if (!row) throw notFound();
  // Once confirmed, the new values are already in the row, so there is nothing left to call off.
  if (row.change?.end === 'confirmed')
    throw refuse(
      409,
      'سبق تأكيد هذا التغيير من بريدك، فلا يمكن إلغاؤه.',
      "This change was already confirmed from your email and can't be cancelled.",
    );
  // Marking the change is what makes the mailed link answer false. With no change on the account
  // this does nothing, and the request still succeeds.
  if (row.change) row.change.end = 'cancelled';
  row.pending_change = null;
}

// ---- What time brings ----

const REVIEW_MS = DAY_MS;
/**
 * A time that is not set has not passed; one that is exactly now has.
 */
const isPast = (time: string | null | undefined, now: number) =>
  time != null && Date.parse(time) <= now;

/**
 * Moving the row out of pending also keeps the next check from approving it and telling its owner
 * again.
 */
function approve(world: World, row: PayoutAccountRow): void {
  row.status = 'verified';
  notify(world, row.user_id, {
    type: 'system_alert',
    title: ['حساب استلام أرباحك معتمد', 'Your payout account is approved'],
    message: ['يمكنك الآن سحب أرباحك إليه.', 'You can withdraw your earnings to it now.'],
    link_type: 'payments',
  });
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/payments/accounts', (request) => accountsFor(world, mustBeSignedIn(request).id));
  app.get('/payments/payout-rules', (request) => {
    // Called for its check alone: the rules are the same for everybody, so the person's id is not
    // needed.
    mustBeSignedIn(request);
    return payoutRules(world);
  });
  app.post('/payments/accounts', (request) => {
    saveAccount(world, mustBeSignedIn(request).id, request.body);
    return { saved: true };
  });
  app.post('/payments/accounts/change-requests', (request) =>
    askForChange(world, mustBeSignedIn(request).id, request.body),
  );
  app.delete<{ Params: { provider: string } }>(
    '/payments/accounts/change-requests/:provider',
    (request, reply) => {
      // The provider comes from the address as plain text. One that is unknown matches no account
      // and ends as not found.
      cancelChange(world, mustBeSignedIn(request).id, request.params.provider);
      return reply.code(204).send();
    },
  );

  world.whenDue((now) => {
    // The three steps do not depend on each other: a new account can be approved while its hold
    // still runs or a change still waits.
    for (const row of payoutAccounts(world).all()) {
      const reviewedAt = Date.parse(row.created_at) + REVIEW_MS;
      if (row.status === 'pending' && reviewedAt <= now) approve(world, row);
      if (isPast(row.payout_hold_until, now)) row.payout_hold_until = null;
      // This is how a link grows too old. `change` stays with its token, but without
      // `pending_change` the link no longer confirms anything.
      if (isPast(row.pending_change?.expires_at, now)) row.pending_change = null;
    }
    return false;
  });
}
