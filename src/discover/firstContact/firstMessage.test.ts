import {
  canSendPreOrderDm,
  PRE_ORDER_DM_MAX_LEN,
  sheetWords,
  validatePreOrderMessage,
  withSuggestion,
} from './firstMessage';

const LONGEST = 'a'.repeat(PRE_ORDER_DM_MAX_LEN);
const allowance = (remaining: number, existing_thread = false) => ({
  remaining,
  limit: 10,
  existing_thread,
});

it.each([
  ['  \n ', null, 'empty', false],
  [`  ${LONGEST}\n`, null, null, true],
  [`${LONGEST}a`, null, 'too_long', false],
  ['Hello', allowance(1), null, true],
  ['Hello', allowance(0), null, false],
  ['Hello', allowance(0, true), null, true],
])('a message of %j with the allowance %j', (text, quota, problem, sendable) => {
  expect(validatePreOrderMessage(text)).toBe(problem);
  expect(canSendPreOrderDm(text, quota)).toBe(sendable);
});

it('puts a suggested question in place of blanks, and after what was typed', () => {
  expect(withSuggestion('  ', 'delivery')).toBe('How long will delivery take?');
  expect(withSuggestion('Hi!', 'tools')).toBe('Hi! What tools / tech do you use?');
});

it.each([
  [{}, 'Contact seller'],
  [{ recipientBuys: true }, 'Message buyer'],
  [{ serviceId: 's' }, 'Contact seller'],
  [{ jobId: 'j' }, 'Message seller'],
  [{ jobId: 'j', jobRecipientRole: 'client' }, 'Message buyer'],
  [{ orderId: 'o' }, 'Message seller'],
  [{ orderId: 'o', jobId: 'j', orderRecipientRole: 'buyer' }, 'Message buyer'],
] as const)('the sheet for %j is titled "%s"', (context, title) => {
  expect(sheetWords(context).title).toBe(title);
});
