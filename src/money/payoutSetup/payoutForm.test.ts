import type { PayoutAccount } from '@/core/records/money';
import {
  accountNumberSpan,
  DEFAULT_PAYOUT_RULES,
  newAccountNumberError,
  qicardAccountNumberError,
} from './accountNumber';
import {
  buildPayoutChange,
  buildPayoutPayload,
  holdsPayload,
  payoutSaveEcho,
} from './payoutBodies';
import {
  EMPTY_PAYOUT_DRAFT,
  type PayoutDraft,
  payoutEditorState,
  typedHolder,
} from './payoutEditorRules';
import {
  canSubmitPayout,
  declaredQiCardTarget,
  EMPTY_PAYOUT_FORM,
  formQiCardTarget,
  type PayoutForm,
  savedPayoutDetails,
} from './payoutForm';

const form = (typed: Partial<PayoutForm>): PayoutForm => ({ ...EMPTY_PAYOUT_FORM, ...typed });
const wallet: PayoutAccount = {
  id: 'a',
  provider: 'qi_card',
  status: 'verified',
  qi_card_phone: '+9647701234567',
  qi_card_holder_name: 'علي الساعدي',
  qi_card_payout_target: 'superqi_wallet',
  holder_relationship: 'self',
};
const typedAsSaved = form({
  qiCardPhone: '+9647701234567',
  qiCardHolderName: 'علي  الساعدي ',
  qiCardTarget: 'superqi_wallet',
  holderRelationship: 'self',
});

test.each([
  [{ qiCardAccountNumber: '  ' }, ''],
  [{ qiCardAccountNumber: '12' }, 'card_account'],
  [{ qiCardTarget: 'superqi_wallet', qiCardAccountNumber: '12' }, 'superqi_wallet'],
] as const)('the form %j asks for %p', (typed, target) => {
  expect(formQiCardTarget(form(typed))).toBe(target);
});

test.each([
  [{ qi_card_payout_target: 'superqi_wallet', qi_card_account_number: '1' }, 'superqi_wallet'],
  [{ qi_card_payout_target: null, qi_card_account_number: '1' }, 'card_account'],
  [{ qi_card_payout_target: 'bank' as never }, null],
] as const)('an account with %j is paid to %p', (saved, target) => {
  expect(declaredQiCardTarget({ ...wallet, ...saved })).toBe(target);
});

const rules = (fewest: number, most: number, lengths?: number[]) => ({
  ...DEFAULT_PAYOUT_RULES,
  qicard_account_number_min_digits: fewest,
  qicard_account_number_max_digits: most,
  qicard_account_number_lengths: lengths,
});

test.each([
  [rules(10, 12, [10, 12]), '10 or 12', '10 أو 12 رقماً'],
  [rules(10, 12), '10–12', '10–12 رقماً'],
  [rules(10, 10, []), '10', '10 أرقام'],
])('the lengths of an account number in words', (allowed, english, arabic) => {
  expect(accountNumberSpan(allowed)).toBe(english);
  expect(accountNumberSpan(allowed, true)).toBe(arabic);
});

test.each([
  ['', null],
  ['1234567890', null],
  ['١٢٣٤٥٦٧٨٩٠', null],
  ['12345-678 90', null],
  ['12345678901', 'you entered 11'],
  ['1234567890123456', 'looks like the card number'],
  ['12345678901234567890', 'you entered 20'],
  ['12345a7890', 'digits only'],
])('account number %p', (typed, fault) => {
  const error = qicardAccountNumberError(typed, DEFAULT_PAYOUT_RULES, false);
  if (fault) expect(error).toContain(fault);
  else expect(error).toBeNull();
});

test('a number that was saved under other rules is left alone', () => {
  expect(qicardAccountNumberError('1234567890123456', rules(10, 16), false)).toBeNull();
  const old = { ...wallet, qi_card_payout_target: null, qi_card_account_number: '123' };
  const unchanged = form({ qiCardAccountNumber: '123' });
  const saved = savedPayoutDetails('qi_card', old);
  const error = (typed: PayoutForm) =>
    newAccountNumberError('qi_card', typed, saved, DEFAULT_PAYOUT_RULES, true);
  expect(error(unchanged)).toBeNull();
  expect(error(form({ qiCardAccountNumber: '1234' }))).toContain('أدخلت ٤');
});

test.each([
  ['zain_cash', { zainCashPhone: '07701234567' }, null, true],
  ['zain_cash', { zainCashPhone: '07701' }, null, false],
  ['zain_cash', { zainCashPhone: '07701' }, '07701', true],
  ['qi_card', { qiCardPhone: '07701234567', qiCardHolderName: 'علي' }, null, false],
  ['qi_card', { ...typedAsSaved, qiCardTarget: 'card_account' }, null, false],
  ['qi_card', typedAsSaved, null, true],
] as const)('%s with %j can be sent: %p, %p', (provider, typed, savedPhone, can) => {
  expect(canSubmitPayout(provider, form(typed), savedPhone)).toBe(can);
});

const noPhone = { ...wallet, qi_card_phone: null };

test.each<[string, Partial<PayoutForm>, PayoutAccount, boolean, object | null]>([
  ['nothing', {}, wallet, false, null],
  [
    'where it goes',
    { qiCardTarget: 'card_account', qiCardAccountNumber: '12345 67890' },
    wallet,
    false,
    { holder_relationship: null, payout_target: 'card_account', account_number: '1234567890' },
  ],
  ['a number beside the wallet', { qiCardAccountNumber: '1234567890' }, wallet, false, null],
  ['the same phone, written another way', { qiCardPhone: '07701234567' }, wallet, true, null],
  [
    'the phone',
    { qiCardPhone: '٠٧٨٠١٢٣٤٥٦٧' },
    wallet,
    true,
    { holder_relationship: null, phone: '+9647801234567' },
  ],
  ['a phone that was never saved', { qiCardPhone: '07801234567' }, noPhone, false, null],
  [
    'the holder, who is the same kind of relative',
    { qiCardHolderName: 'سارة' },
    wallet,
    false,
    { holder_relationship: 'self', holder_name: 'سارة' },
  ],
  [
    'a first name and relationship',
    {},
    { ...wallet, qi_card_holder_name: null, holder_relationship: null },
    false,
    null,
  ],
  [
    'the relationship',
    { holderRelationship: 'parent' },
    wallet,
    false,
    { holder_relationship: 'parent' },
  ],
])('what needs a confirmation: %s', (_what, typed, account, replacing, change) => {
  const built = buildPayoutChange(
    'qi_card',
    { ...typedAsSaved, ...typed },
    savedPayoutDetails('qi_card', account),
    replacing,
  );
  expect(built).toEqual(change && { provider: 'qi_card', ...change });
});

test('a wallet is sent without an account number, and read back by its phone', () => {
  const typed = { ...typedAsSaved, qiCardPhone: ' 0770 123 4567 ', qiCardAccountNumber: '12' };
  const payload = buildPayoutPayload('qi_card', typed);
  expect(payload).toEqual({
    provider: 'qi_card',
    holder_relationship: 'self',
    qi_card_phone: '0770 123 4567',
    qi_card_holder_name: 'علي  الساعدي',
    qi_card_payout_target: 'superqi_wallet',
  });
  expect(payoutSaveEcho(payload).number).toBe('0770 123 4567');
  expect(holdsPayload(wallet, payload)).toBe(true);
  expect(holdsPayload({ ...wallet, qi_card_phone: '+9647800000000' }, payload)).toBe(false);
  expect(holdsPayload(undefined, payload)).toBe(false);
  const card = buildPayoutPayload('qi_card', { ...typed, qiCardTarget: 'card_account' });
  expect(payoutSaveEcho(card).number).toBe('12');
});

describe('whose account it is', () => {
  const savedDraft: PayoutDraft = {
    ...EMPTY_PAYOUT_DRAFT,
    ...typedAsSaved,
    holderRelationship: '',
  };
  const stateOf = (draft = savedDraft) =>
    payoutEditorState({
      provider: 'qi_card',
      draft,
      account: wallet,
      replacingPhone: false,
      rules: DEFAULT_PAYOUT_RULES,
      ar: false,
    });
  const type = (draft: PayoutDraft, name: string) => ({
    ...draft,
    ...typedHolder('qi_card', draft, name, 'علي الساعدي'),
  });

  it('is asked anew for another name, and known again with the old one', () => {
    expect(stateOf()).toMatchObject({ relationshipMissing: false, isComplete: true, change: null });
    const renamed = type(savedDraft, 'سارة');
    expect(stateOf(renamed)).toMatchObject({ relationshipMissing: true, isComplete: false });
    const picked = { ...renamed, holderRelationship: 'spouse' as const };
    expect(stateOf(type(picked, 'سارة علي')).form.holderRelationship).toBe('spouse');
    expect(stateOf(type(picked, 'علي الساعدي')).form.holderRelationship).toBe('self');
  });
});
