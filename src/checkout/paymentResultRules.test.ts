import type { PaymentReturnStatus } from '@/core/deepLinks';
import type { PaymentVerdict } from './paymentConfirmation';
import { failureHint, failureReason, type GatewayWord } from './paymentFailureTexts';
import {
  contractHoldsRefMilestone,
  hireCheckoutView,
  outcomeKindOf,
  paymentRecapLine,
  tipOrderIdForRef,
} from './paymentResultRules';
import { paymentResultWords } from './paymentResultTexts';

test.each<[string, PaymentVerdict, PaymentReturnStatus, string | null]>([
  ['hired', 'success', 'success', 'hired'],
  ['hired', 'pending_confirmation', 'success', null],
  // A slow hire: money may well have been taken.
  ['not_hired', 'pending_confirmation', 'success', null],
  ['not_hired', 'pending_confirmation', 'unknown', null],
  ['not_hired', 'pending_confirmation', 'cancel', 'not_hired'],
  ['not_hired', 'fail', 'success', 'not_hired'],
  ['not_hired', 'verifying', 'fail', null],
  ['not_hired', 'refunded', 'fail', null],
  ['', 'fail', 'fail', null],
])('a hire "%s" with the verdict %s after %s is %s', (state, verdict, gateway, view) => {
  expect(hireCheckoutView(state, verdict, gateway)).toBe(view);
});

const WALLET = 'Check your wallet balance and the verification code, then try again';

test.each<[Partial<GatewayWord>, string | null, string | null]>([
  [{ status: 'fail', card: true, reason: 'E7' }, null, expect.stringContaining('card details')],
  [
    { status: 'fail', card: true, reason: 'page_closed' },
    'The payment page closed before the payment finished.',
    expect.stringContaining('card details'),
  ],
  [
    { status: 'unknown', reason: 'Error E7: declined' },
    'The wallet balance was not enough to pay.',
    WALLET,
  ],
  [{ status: 'fail', reason: 'E70 declined' }, null, WALLET],
  [
    { status: 'cancel', reason: 'Session expired', provider: 'zain_cash' },
    'The Zain Cash page timed out.',
    WALLET,
  ],
  [
    { status: 'fail', reason: 'timed-out', provider: 'qi_card' },
    'The payment page timed out.',
    WALLET,
  ],
  [
    { status: 'cancel', provider: 'zain_cash' },
    'The payment was cancelled on the Zain Cash page.',
    null,
  ],
  [
    { status: 'cancel', card: true, reason: 'superqi_closed' },
    'The payment was cancelled before it finished.',
    null,
  ],
])('of %j the reason is told, and what helps', (told, reason, hint) => {
  const word = { status: 'unknown', card: false, ...told } as const;
  expect([failureReason(word), failureHint(word)]).toEqual([reason, hint]);
});

test('an unpaid order that was saved for later says until when it waits', () => {
  const unpaid = { verdict: 'unpaid', hire: null, outcomeKind: null, card: false } as const;
  const body = (payBy: string | null) =>
    paymentResultWords({ ...unpaid, awaitsAnswers: false, payBy }).body;
  expect(body(null)).toContain('held for one hour');
  expect(body('2027-01-02T09:00:00Z')).toMatch(
    /^Nothing has been charged\. .*2 January.*12:00 Baghdad time/,
  );
});

test('what was paid for is found by the reference, in any letter case', () => {
  const tip = {
    paidId: 'tip/O1',
    subject: { kind: 'order', id: 'O1' },
    ref: 'tip-ab12',
  } as const;
  expect(tipOrderIdForRef(tip, 'TIP-AB12')).toBe('O1');
  expect(tipOrderIdForRef(tip, 'tip-ffff')).toBeNull();
  expect(tipOrderIdForRef({ ...tip, ref: undefined }, 'tip-ab12')).toBeNull();
  const milestones = [{ id: '' }, { id: 'AB-12' }] as never;
  expect(contractHoldsRefMilestone({ milestones }, 'escrow-00ab-1200')).toBe(true);
  expect(contractHoldsRefMilestone({ milestones }, 'escrow-00000000')).toBe(false);
  expect(['Escrow-0a1b2c3d', 'service-order-1', undefined].map(outcomeKindOf)).toEqual([
    'escrow',
    null,
    null,
  ]);
});

test('the recap names the method only when it is known', () => {
  expect(paymentRecapLine({ amount: 25_000, provider: 'switch', ar: false })).toBe(
    '25,000 IQD · Visa / Mastercard',
  );
  expect(paymentRecapLine({ amount: 25_000, ar: false })).toBe('25,000 IQD');
  expect(paymentRecapLine({ amount: 0, provider: 'switch', ar: false })).toBeNull();
});
