import { guestRequest, isMessageShort } from './guestRequest';

const MESSAGE = 'I can not sign in at all'.padEnd(30, '.');
const form = { email: ' a@b ', topic: 'payment', orderRef: '', message: ` ${MESSAGE}\n` } as const;

test('a complete form is sent trimmed, an appeal as a message about the account', () => {
  expect(guestRequest(form)).toEqual({ email: 'a@b', category: 'payment', message: MESSAGE });
  expect(guestRequest({ ...form, topic: 'appeal', orderRef: ' nvl-ab12\u2069' })).toEqual({
    email: 'a@b',
    category: 'account',
    message: MESSAGE,
    appeal: true,
    order_ref: 'NVL-AB12',
  });
});

test.each([
  ['an address without @', { email: 'somebody' }],
  ['19 characters between spaces', { message: `  ${'x'.repeat(19)}  ` }],
  ['an appeal without a reference', { topic: 'appeal' }],
  ['a reference of three characters', { topic: 'appeal', orderRef: 'NVL-AB1' }],
  ['a reference with an underscore', { topic: 'appeal', orderRef: 'NVL-AB_12' }],
  ['a reference without a hyphen', { topic: 'appeal', orderRef: 'NVL AB12' }],
] as const)('%s can not be sent', (_what, change) => {
  expect(guestRequest({ ...form, ...change })).toBeNull();
});

test('a reference that belongs to no appeal is neither checked nor sent', () => {
  expect(guestRequest({ ...form, orderRef: 'nonsense' })).not.toHaveProperty('order_ref');
});

test('an empty message is not called short', () => {
  expect([' \n', 'x', 'x'.repeat(19), 'x'.repeat(20)].map(isMessageShort)).toEqual([
    false,
    true,
    true,
    false,
  ]);
});
