import { AxiosError, AxiosHeaders } from 'axios';
import {
  paidSiblingOf,
  paymentWaitFromError,
  paymentWaitMs,
  paymentWaitOver,
  unpaidOrderFromError,
} from './unpaidOrderRules';
import { paymentWaitClock, unpaidPayLine } from './unpaidOrderTexts';

function refusal(data: unknown, date?: string): AxiosError {
  const config = { headers: new AxiosHeaders() };
  return new AxiosError('Refused', undefined, config, null, {
    status: 409,
    statusText: '',
    headers: date ? { date } : {},
    config,
    data,
  });
}

test('the earlier order is read from the refusal, and what is no fact is left out', () => {
  const known = { order_id: 'o', public_ref: 'NVL-1', amount_iqd: 5000, provider: 'fib' };
  const read = (body: object) =>
    unpaidOrderFromError(refusal({ code: 'unpaid_order_exists', ...body }));
  expect(read(known)).toEqual({
    orderId: 'o',
    publicRef: 'NVL-1',
    amountIqd: 5000,
    provider: 'fib',
  });
  expect(read({ ...known, amount_iqd: '5000' })?.amountIqd).toBeNull();
  expect(read({ ...known, order_id: 7 })).toBeNull();
  expect(read({ ...known, code: 'payment_page_open' })).toBeNull();
  expect(unpaidOrderFromError(new Error('No line'))).toBeNull();
});

test('a page that may be open names the time from which to go on', () => {
  const retry_at = '2026-03-01T06:05:00.000Z';
  const moment = Date.parse(retry_at);
  const wait = (body: object, date?: string) =>
    paymentWaitFromError(refusal({ code: 'payment_page_open', ...body }, date), moment - 60_000);
  expect(wait({ retry_at })).toBe(retry_at);
  expect(wait({ code: 'zain_cash_page_open', retry_at })).toBe(retry_at);
  expect(wait({ retry_at: 'soon' })).toBeNull();
  expect(wait({})).toBeNull();
  // The phone is an hour ahead of the server, which says: four minutes more.
  const anHourBehind = new Date(moment - 3_600_000 - 60_000).toUTCString();
  expect(wait({ retry_at: '2026-03-01T05:08:00Z' }, anHourBehind)).toBe('2026-03-01T06:08:00.000Z');
  expect(paymentWaitMs(retry_at, moment - 1500)).toBe(1500);
  expect(paymentWaitMs(retry_at, moment + 1)).toBe(0);
  expect(paymentWaitOver(retry_at, moment)).toBe(true);
  expect(paymentWaitClock(new Date(2026, 2, 1, 9, 5).toISOString())).toBe('09:05');
});

const HOUR_MS = 3_600_000;
const at = (hours: number) => new Date(Date.UTC(2026, 0, 5) + hours * HOUR_MS).toISOString();
const unpaid = { id: 'new', status: 'pending', service_id: 's', created_at: at(0) } as const;

test.each([
  ['paid a day before', {}, { created_at: at(-24) }, true],
  ['paid more than a day before', {}, { created_at: at(-25) }, false],
  ['paid shortly after', {}, { created_at: at(2) }, true],
  ['paid at an unknown time', {}, { created_at: undefined }, true],
  ['paid at a time that is none', {}, { created_at: 'then' }, false],
  ['paid long ago, when nobody knows the new one', { created_at: undefined }, {}, true],
  ['called off', {}, { status: 'cancelled' }, false],
  ['for another service', {}, { service_id: 'other' }, false],
  ['paid, while the new one can no longer be', { can_pay: false }, {}, false],
] as const)('an order of the same service: %s', (_what, own, others, isSibling) => {
  const other = { ...unpaid, id: 'old', status: 'in_progress', ...others } as const;
  expect(paidSiblingOf({ ...unpaid, ...own }, [unpaid, other])).toBe(isSibling ? other : null);
});

test('what is to pay, and how', () => {
  expect(unpaidPayLine('5,000 IQD', 'fib', false)).toBe('5,000 IQD with FIB');
  expect(unpaidPayLine('٥٬٠٠٠ د.ع', 'fib', true)).toBe('المبلغ ٥٬٠٠٠ د.ع عبر FIB');
  expect(unpaidPayLine('٥٬٠٠٠ د.ع', 'barter', true)).toBe('المبلغ ٥٬٠٠٠ د.ع');
});
