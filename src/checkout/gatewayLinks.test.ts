import {
  classifyCheckoutNavigation,
  isSuperQiAppLink,
  parseCheckoutReturn,
  qiCardPaymentId,
} from './gatewayLinks';
import { isKnownGatewayHost } from './paymentHosts';

const SITE = 'https://nuvel.example';
const PAYMENT = '0B8E3C86-2F6E-4F0A-9D7E-0A1B2C3D4E5F';
const result = (status: string, more = {}) => ({ kind: 'payment_result', status, ...more });

test.each([
  [`${SITE}/payment/result/?status=success&order=X`, result('success', { orderId: 'X' })],
  ['http://www.nuvel.example/en/payment/result', result('unknown')],
  ['nuvel://payment/result?status=cancelled&gw=card#top', result('cancel', { card: true })],
  ['intent://payment/result?status=failed#Intent;scheme=nuvel;end', result('fail')],
  [`${SITE}/Payment/Result?status=success`, null],
  [`${SITE}/payment/results?status=success`, null],
  ['https://evil.example/payment/result?status=success', null],
  ['https://nuvel.example@evil.example/payment/result?status=success', null],
  ['https://evil.example\\@nuvel.example/payment/result?status=success', null],
  ['nuvel://orders/1', null],
  ['intent://payment/result?status=success#Intent;scheme=other;end', null],
])('the way back from a payment page: %s', (url, link) => {
  expect(parseCheckoutReturn(url)).toEqual(link);
});

const FALLBACK = 'S.browser_fallback_url=';

test.each<[string, string, string | null]>([
  ['https://anywhere.example/3ds', 'allow', null],
  ['about:blank', 'allow', null],
  ['http://nuvel.example/payment/result?status=success', 'result', null],
  ['http://bank.example', 'block', null],
  ['FILE:///etc/hosts', 'block', null],
  ['nuvel://inbox', 'block', null],
  ['bank.example', 'block', null],
  ['bankapp://confirm?Id=1', 'external', 'bankapp://confirm?Id=1'],
  [
    ' https://superqi.qicard.example/ShortLink/1 ',
    'external',
    'https://superqi.qicard.example/ShortLink/1',
  ],
  [
    `intent://pay#Intent;scheme=bank;${FALLBACK}https%3A%2F%2Fbank.example%2Fapp;end`,
    'redirect',
    'https://bank.example/app',
  ],
  [
    `intent://pay?a=b#Intent;scheme=Bank;${FALLBACK}http%3A%2F%2Fbank.example;end`,
    'external',
    'bank://pay?a=b',
  ],
  [`intent://pay#Intent;scheme=bank;${FALLBACK}%E0%A4%A;end`, 'external', 'bank://pay'],
  ['intent://pay#Intent;package=bank;end', 'block', null],
])('the payment page may go to %s: %s', (url, action, target) => {
  expect(classifyCheckoutNavigation(url)).toMatchObject({ action, ...(target && { url: target }) });
});

test('a frame inside the page may load more than the page itself, but no files', () => {
  expect(classifyCheckoutNavigation('http://bank.example', false).action).toBe('allow');
  expect(classifyCheckoutNavigation('file:///etc/hosts', false).action).toBe('block');
});

test.each([
  [`HTTPS://Pay.QiCard.example/api/v1/payment/${PAYMENT}?lang=ar`, PAYMENT.toLowerCase()],
  [`https://pay-sandbox.qicard.example/api/v1/payment/${PAYMENT}`, PAYMENT.toLowerCase()],
  [`https://pay.qicard.example/api/v1/payment/${PAYMENT}0`, null],
  [`http://pay.qicard.example/api/v1/payment/${PAYMENT}`, null],
  [`https://pay.zaincash.example/api/v1/payment/${PAYMENT}`, null],
])('the wallet can take over %s: %s', (url, id) => {
  expect(qiCardPaymentId(url)).toBe(id);
});

test('only hosts below a known name count as payment pages', () => {
  const known = ['pay.zaincash.example', 'QICARD.example', 'cards.example', 'www.nuvel.example'];
  const foreign = ['zaincash.example.evil.example', 'myqicard.example', 'localhost', ''];
  expect(known.filter(isKnownGatewayHost)).toEqual(known);
  expect(foreign.filter(isKnownGatewayHost)).toEqual([]);
  expect(isSuperQiAppLink('https://superqi.qicard.example/about')).toBe(false);
});
