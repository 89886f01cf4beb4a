import { checkoutEventBody, outcomeFromStatus } from './checkoutEvents';

const ORDER = '0B8E3C86-2f6e-4f0a-9d7e-0a1b2c3d4e5f';

test('an event carries only what the server takes', () => {
  const sent = { step: 'result_shown', client_platform: 'mobile' };
  const all = {
    orderRef: 'r'.repeat(100),
    orderId: ORDER,
    provider: 'fib',
    outcome: 'failed',
    sheet: 'result',
    meta: { status: 'fail' },
  };
  expect(checkoutEventBody({ step: 'result_shown', ...all })).toEqual({
    ...sent,
    order_ref: 'r'.repeat(64),
    order_id: ORDER,
    provider: 'fib',
    outcome: 'failed',
    meta: { sheet: 'result', status: 'fail' },
  });
  const none = { orderRef: null, orderId: `${ORDER}0`, provider: 'barter', outcome: '' };
  expect(checkoutEventBody({ step: 'result_shown', ...none })).toEqual(sent);
});

test.each([
  ['pending_confirmation', 'pending'],
  ['refunded', 'failed'],
  ['verifying', 'error'],
])('the verdict "%s" is told as "%s"', (verdict, outcome) => {
  expect(outcomeFromStatus(verdict)).toBe(outcome);
});
