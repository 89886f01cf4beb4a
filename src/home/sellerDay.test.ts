import type { HomeSummary } from '@/core/records/account';
import { isQuietDay, lacksServices, type SellerDay } from './sellerDay';

const summary: HomeSummary = {
  unread_messages: 3,
  services_needing_edits: 0,
  needing_edits: [],
  needs_revision_service: null,
  stale_draft_service: null,
  unpaid_orders: [],
  buying: { awaiting_payment: 0 },
};
const balance = { available: 0, clearing: 0, hasAccount: false, accountReady: false };
const unpaid = { id: 'o', service_title: '', public_ref: '', amount_iqd: 5000, provider: 'fib' };

test.each<[string, Partial<SellerDay>, boolean]>([
  ['nothing at all', {}, true],
  ['orders that wait for the buyer', { orders: [{ status: 'delivered' }] }, true],
  ['work to deliver', { orders: [{ status: 'in_progress' }] }, false],
  [
    'edits that the list does not name',
    { summary: { ...summary, services_needing_edits: 2 } },
    false,
  ],
  ['an order to pay', { summary: { ...summary, unpaid_orders: [unpaid] } }, false],
  [
    'a draft to finish',
    { summary: { ...summary, stale_draft_service: { id: 's', title: '' } } },
    false,
  ],
  ['money on hold', { balance: { ...balance, clearing: 1 } }, false],
  ['orders that nobody knows yet', { orders: undefined }, false],
  ['a balance that nobody knows yet', { balance: undefined }, false],
])('a day with %s is quiet: %p', (_what, more, quiet) => {
  expect(isQuietDay({ orders: [], summary, balance, ...more })).toBe(quiet);
});

test('a seller has services until the server says otherwise', () => {
  const gate = { has_services: false, signup_intent_sell: true, mandatory: false };
  expect(lacksServices(null)).toBe(false);
  expect(lacksServices({ ...gate, has_services: true })).toBe(false);
  expect(lacksServices(gate)).toBe(true);
});
