import type { Message } from '@/core/records/messages';
import { renderSystemEvent } from './contractEvents';
import { ORDER_EVENTS, orderEventInboxPreview, orderStatusAfterLines } from './orderEventPreviews';
import { settledEvents } from './settledEvents';

type Params = Record<string, unknown>;

const render = (type: string, event: string, params?: Params | null, ar = false) =>
  renderSystemEvent([{ type, event, params }] as Message['attachments'], ar);

const BUYER = { order_id: 'o1', buyer_id: 'u1' };
const TITLE = { milestone_title: 'Homepage' };

test.each<[event: string, params: Params | null, headline: RegExp, detail?: string]>([
  ['order_started', null, /^🚀 Payment confirmed, the order has started$/],
  [
    'order_started',
    { awaiting_requirements: true, questions: ['Name?', ' ', 7], questions_more: '2' },
    /Waiting for the buyer's requirements/,
    "The seller's questions:\n• Name?\n• 7\nand 2 more",
  ],
  ['order_delivered', { revision_number: 1, note: ' ', file_count: 1 }, /a revision$/, '1 file'],
  ['order_delivered', { file_count: 'many' }, /delivered the order$/],
  ['revision_requested', { revisions_remaining: 0 }, /revision$/, 'Revisions left: 0'],
  ['revision_requested', {}, /revision$/],
  ['cancellation_declined', { by_role: 'client' }, /^❌ The buyer declined/],
  ['cancellation_declined', {}, /^❌ A party declined/],
  ['tip_sent', { amount: '15000' }, /a tip of 15,000 IQD$/],
  ['tip_sent', { amount: 0 }, /sent a tip$/],
  ['dispute_opened', { reason: 'quality' }, /A party opened/, 'Reason: Quality of work'],
  ['dispute_opened', { reason: 'new_code' }, /A party opened/, 'Reason: new_code'],
  ['dispute_resolved', { outcome: 'split' }, /0 IQD refunded to the buyer, 0 IQD released/],
  ['dispute_resolved', {}, /the buyer is being refunded$/],
  ['extension_requested', { extra_days: 1 }, /asked for 1 day more$/],
  ['extension_accepted', { due_date: 'soon' }, /agreed to more time$/],
])('the order event %s with %j', (event, params, ...[headline, detail]) => {
  const line = render('order_event', event, params);
  expect(line?.headline).toMatch(headline);
  expect(line?.detail).toBe(detail);
});

test.each<[event: string, params: Params, headline: string, detail?: string]>([
  ['contract_created', {}, '📄 Contract created'],
  ['milestone_funded', { ...TITLE, amount: 0 }, '💰 Buyer funded milestone: Homepage'],
  [
    'milestone_funded',
    { ...TITLE, amount: 5000 },
    '💰 Buyer funded milestone: Homepage: 5,000 IQD',
  ],
  [
    'milestone_submitted',
    { ...TITLE, deliverable_count: 1 },
    '📤 Seller submitted: Homepage',
    '1 deliverable',
  ],
  [
    'milestone_dispute_opened',
    { ...TITLE, initiated_by_role: 'client', reason: 'quality' },
    '⚠️ Dispute opened on milestone: Homepage (by Buyer)',
    'Quality of work',
  ],
  [
    'milestone_dispute_resolved',
    TITLE,
    '⚖️ Dispute resolved on milestone: Homepage',
    '0 IQD is being refunded to the buyer; the milestone can be funded again',
  ],
  [
    'contract_cancelled',
    { cancelled_by_role: 'system', by_staff: 'true', reason_preview: 'x' },
    '🛑 The contract was closed automatically because it was not funded',
  ],
  [
    'contract_cancelled',
    { cancelled_by_role: 'freelancer', refunded_count: 1, unrefunded_count: 2 },
    '🛑 Contract cancelled by Seller: 1 held payment is being returned to the buyer',
    "Some refunds didn't go through. The Nuvel team will follow up",
  ],
  [
    'contract_closed_by_staff',
    {},
    "🛑 The Nuvel team closed this project: it does not meet Nuvel's posting rules",
  ],
  [
    'scope_added',
    { ...TITLE, new_total: 9000 },
    '➕ Buyer added a milestone: Homepage',
    'Contract total is now 9,000 IQD. Nothing is charged until the buyer funds it',
  ],
])('the contract event %s with %j', (event, params, ...[headline, detail]) => {
  expect(render('contract_event', event, params)).toEqual({ headline, detail });
});

test.each([
  ['order_event', 'order_delivered', 'file_count'],
  ['contract_event', 'milestone_submitted', 'deliverable_count'],
])('files of %s %s are counted as Arabic counts them', (type, event, key) => {
  const counts = [1, 2, 3, 11].map((count) => render(type, event, { [key]: count }, true)?.detail);
  expect(counts).toEqual(['ملف واحد', 'ملفان', '٣ ملفات', '١١ ملف']);
});

test('words of the other language keep to themselves within a sentence', () => {
  const line = render('contract_event', 'milestone_funded', {
    milestone_title: 'تصميم',
    amount: 5000,
  });
  expect(line?.headline).toBe('💰 Buyer funded milestone: \u2068تصميم\u2069: 5,000 IQD');
});

test('the way into the order needs both the order and its buyer', () => {
  expect(render('order_event', 'order_delivered', BUYER)?.action).toEqual({
    label: 'Review the delivery',
    orderId: 'o1',
    buyerId: 'u1',
  });
  expect(render('order_event', 'order_delivered', { order_id: 'o1' })?.action).toBeUndefined();
  expect(render('order_event', 'order_completed', BUYER)?.action).toBeUndefined();
});

test('an event that this app does not know is left to the message', () => {
  expect(render('order_event', 'toString', {})).toBeNull();
  expect(render('contract_event', 'toString', {})).toBeNull();
  expect(renderSystemEvent([])).toBeNull();
});

test('an emoji stands for one event', () => {
  const emojis = Object.values(ORDER_EVENTS).map(([emoji]) => emoji);
  expect(new Set(emojis).size).toBe(emojis.length);
});

test.each([
  ['tip_sent', 'anything', '🎁 Tip sent'],
  [null, '⚖️\u2063', '⚖️ Dispute resolved'],
  [null, '🦄\u2063 ', '🦄 New update'],
  [null, '\u2063', 'New update'],
  ['contract_created', 'Contract', 'New update'],
  [null, 'Hello', null],
])('newest event %s with the text “%s” previews as %s', (event, text, expected) => {
  expect(orderEventInboxPreview(event, text, false)).toBe(expected);
});

test.each([
  [['dispute_opened', 'dispute_resolved:refund'], 'cancelled'],
  [['dispute_opened', 'dispute_resolved:split', 'tip_sent'], 'completed'],
  [['dispute_resolved:release', 'dispute_opened'], 'disputed'],
  [['tip_sent'], null],
])('after the lines %j the order is %s', (lines, expected) => {
  const messages = lines.map((line) => {
    const [event = '', outcome] = line.split(':');
    return { attachments: [{ type: 'order_event' as const, event, params: { outcome } }] };
  });
  expect(orderStatusAfterLines([...messages, { attachments: [] }])).toBe(expected);
});

test.each([
  ['order_started', ''],
  ['order_started tip_sent requirements_submitted', 'order_started'],
  ['order_delivered revision_requested order_delivered', 'order_delivered'],
  ['order_delivered dispute_opened', ''],
  ['order_delivered dispute_opened dispute_resolved', 'order_delivered'],
  ['extension_requested extension_declined extension_requested', 'extension_requested'],
  ['order_delivered extension_expired cancel_hint order_completed', 'order_delivered'],
])('of the events "%s" the links of "%s" lead nowhere any more', (events, settled) => {
  const messages = events.split(' ').map((event, index) => ({
    id: `${index}:${event}`,
    attachments: [{ type: 'order_event' as const, event, params: {} }],
  }));
  const ids = [...settledEvents([...messages, { id: 'words', attachments: [] }])];
  expect(ids).toEqual(settled ? [`0:${settled}`] : []);
});
