import type { ServiceOrder } from '@/core/records/orders';
import { estimatedTextWidth } from '@/ui/estimatedTextWidth';
import { autoCompleteDate, cancelDeadlineLine, escrowNote, orderTimelineSteps } from './orderSteps';
import { timelinePlan } from './timelinePlan';
import { tipFeeIntro, tipSplit, validateTipAmount } from './tipRules';

const UNSENT = {
  delivered_at: null,
  requirements_submitted_at: null,
  due_date: null,
  cancellation_reason: null,
};
const SENT = { ...UNSENT, requirements_submitted_at: '2026-03-01T10:00:00Z' };
const DELIVERED = { ...SENT, delivered_at: '2026-03-10T22:30:00Z' };

test.each([
  ['pending', UNSENT, 'current future future future future'],
  ['revision_requested', SENT, 'done done current future future'],
  ['completed', DELIVERED, 'done done done done done'],
  ['disputed', DELIVERED, 'done done done done forked'],
  ['disputed', UNSENT, 'done stopped future future forked'],
  ['cancelled', SENT, 'done done stopped future forked'],
  ['cancelled', UNSENT, 'stopped future future future forked'],
  [
    'cancelled',
    { ...UNSENT, cancellation_reason: 'Buyer self-cancel before requirements: other' },
    'done stopped future future forked',
  ],
  ['cancelled', { ...UNSENT, due_date: '2026-03-09T10:00:00Z' }, 'done done stopped future forked'],
  [
    'cancelled',
    { ...UNSENT, due_date: '2026-03-09T10:00:00Z', cancellation_reason: 'Insufficient funds' },
    'stopped future future future forked',
  ],
] as const)('the steps of a %s order', (status, dates, kinds) => {
  const steps = orderTimelineSteps({ status, ...dates }, false);
  expect(steps.map(({ kind }) => kind).join(' ')).toBe(kinds);
});

test.each([
  [312, 'en', 'staggered'],
  [345, 'en', 'staggered'],
  [345, 'ar', 'inline'],
  [552, 'en', 'inline'],
] as const)('%d points of %s labels are %s', (width, language, layout) => {
  const steps = orderTimelineSteps({ status: 'pending', ...UNSENT }, language === 'ar');
  expect(
    timelinePlan(
      width,
      steps.map(({ label }) => label),
      13,
    ).layout,
  ).toBe(layout);
});

test('vowel marks take no room', () => {
  expect(estimatedTextWidth('مُسَلَّم', 13)).toBe(estimatedTextWidth('مسلم', 13));
});

test('a delivered order completes three days later by the calendar of Baghdad', () => {
  const order = { status: 'delivered', ...DELIVERED, frozen_at: null } as const;
  expect(autoCompleteDate(order, false)).toBe('14 March');
  expect(autoCompleteDate({ ...order, frozen_at: '2026-03-11T00:00:00Z' }, false)).toBeNull();
});

test.each<[changes: Partial<ServiceOrder>, ending: string]>([
  [{}, "or automatically on 14 March if you don't ask for a revision."],
  [{ revisions_remaining: 0 }, "or automatically on 14 March if you don't open a dispute."],
  [{ frozen_at: '2026-03-11T00:00:00Z' }, 'only when you accept the delivery.'],
  [{ status: 'in_progress' }, "3 days after delivery if you don't ask for a revision."],
  [{ status: 'disputed' }, 'until the dispute is resolved.'],
])('the buyer of a delivered order with %j reads when the money goes out', (changes, ending) => {
  const order = { status: 'delivered', revisions_remaining: 2, ...DELIVERED, ...changes };
  expect(escrowNote(order as ServiceOrder, 'buying')).toMatch(ending);
  expect(escrowNote(order as ServiceOrder, 'selling')).toBeNull();
});

test('who waits for an answer to a request to cancel learns by when the seller is paid', () => {
  const order = { status: 'delivered', ...DELIVERED } as ServiceOrder;
  expect(cancelDeadlineLine(order, 'buying')).toMatch(/on 14 March .* A dispute stops that\.$/);
  expect(cancelDeadlineLine(order, 'selling')).toMatch(/on 14 March and the seller is paid\.$/);
  expect(cancelDeadlineLine({ ...order, status: 'in_progress' }, 'buying')).toBeNull();
});

test.each([
  [4999, 'below_min'],
  [5000, null],
  [50_001, 'above_max'],
  [5000.5, 'empty'],
  [Number.NaN, 'empty'],
])('a tip of %d for an order of 5,000', (amount, problem) => {
  expect(validateTipAmount(amount, 5000)).toBe(problem);
});

test('the fee and the share of a tip add up, also in words', () => {
  expect(tipSplit(5005, 10)).toEqual({ fee: 501, seller: 4504 });
  const words = tipFeeIntro({ fee_applies: true, fee_percent: 10 }, 5005, 'Noor', false, String);
  expect(words).toContain('they receive 4504 IQD (fee 501 IQD)');
});
