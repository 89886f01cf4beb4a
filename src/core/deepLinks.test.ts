import { isClaimedWebPath } from './claimedPages';
import { type DeepLink, deepLinkRequiresAuth, forBrowser, parseDeepLink } from './deepLinks';

const SITE = 'https://nuvel.example';
const UUID = '0b9f6a52-3c1d-4e5f-8a7b-1c2d3e4f5a6b';

test.each([
  ['nuvel://', null],
  ['nuvel:///', null],
  ['nuvel://orders/', { kind: 'tab_switch', tab: 'orders' }],
  ['nuvel://orders/12', { kind: 'unknown', rawUrl: 'nuvel://orders/12' }],
  [`nuvel://orders/${UUID}`, { kind: 'order_detail', id: UUID }],
  [`nuvel://messages/${UUID}`, { kind: 'thread', conversationId: UUID }],
  ['nuvel://services/logo%20design', { kind: 'service_detail', slug: 'logo design' }],
  ['nuvel://services/%E0%A4%A', { kind: 'service_detail', slug: '%E0%A4%A' }],
  ['nuvel://home/extra', { kind: 'unknown', rawUrl: 'nuvel://home/extra' }],
  ['nuvel://verified?status=maybe', null],
  ['nuvel://verified?status=ok&account=', { kind: 'email_verified', status: 'ok' }],
  [
    'nuvel://verified?status=ok&account=%D8%B3%D8%A7%D8%B1%D8%A9_1',
    { kind: 'email_verified', status: 'ok', account: 'سارة_1' },
  ],
  ...['x%20Call%2007701234567', 'Your.account.is.closed.Call.07701234567', 'x'.repeat(51)].map(
    (account): [string, DeepLink] => [
      `nuvel://verified?status=ok&account=${account}`,
      { kind: 'email_verified', status: 'ok' },
    ],
  ),
  [
    'nuvel://verified?status=error&reason=expired',
    { kind: 'email_verified', status: 'error', reason: 'expired' },
  ],
  [
    'nuvel://payment/result?status=Canceled&order_id=7&gw=card',
    { kind: 'payment_result', status: 'cancel', orderId: '7', card: true },
  ],
  [
    'nuvel://payment/result?status=constructor&order=&order_id=7',
    { kind: 'payment_result', status: 'unknown' },
  ],
  [`${SITE}/`, null],
  [`http://nuvel.example/services/logo`, null],
  [`${SITE}/en/services/logo`, { kind: 'service_detail', slug: 'logo' }],
  [`${SITE}/services/category`, { kind: 'tab_switch', tab: 'browse' }],
  [`${SITE}/services/category/design`, { kind: 'service_category', slug: 'design' }],
  [`${SITE}/s/0B9F6A52`, { kind: 'service_short', code: '0b9f6a52' }],
  [`${SITE}/s/0B9F6A5Z`, null],
  [`${SITE}/jobs/${UUID}?web=1`, { kind: 'web_fallback', url: `${SITE}/jobs/${UUID}?web=1` }],
  [`${SITE}/about?web=1`, null],
  [`${SITE}/services/a/b`, { kind: 'web_fallback', url: `${SITE}/services/a/b` }],
  [`${SITE}/en/profile/sara/x`, { kind: 'web_fallback', url: `${SITE}/en/profile/sara/x` }],
  [`${SITE}/about`, null],
  [`${SITE}/dashboard/services/orders?order=${UUID}`, { kind: 'order_detail', id: UUID }],
  [`${SITE}/dashboard/services/orders?order=7`, { kind: 'tab_switch', tab: 'orders' }],
  [`${SITE}/dashboard/services/7/edit`, { kind: 'edit_service', id: '7' }],
  [`${SITE}/dashboard/payments/receipt/9`, { kind: 'receipt', id: '9' }],
  [`${SITE}/dashboard`, { kind: 'web_fallback', url: `${SITE}/dashboard` }],
])('%s', (url, link) => {
  expect(parseDeepLink(url)).toEqual(link);
});

test('only personal places need a session', () => {
  expect(deepLinkRequiresAuth({ kind: 'tab_switch', tab: 'inbox' })).toBe(true);
  expect(deepLinkRequiresAuth({ kind: 'tab_switch', tab: 'browse' })).toBe(false);
  expect(deepLinkRequiresAuth({ kind: 'receipt', id: '1' })).toBe(true);
  expect(deepLinkRequiresAuth({ kind: 'service_detail', slug: 'a' })).toBe(false);
});

test.each([
  ['/app', true],
  ['/en/app', false],
  ['/en/services/logo', true],
  ['/services/', false],
  ['/freelancers/', false],
  ['/dashboard/messages', true],
  ['/dashboard/settings', false],
  ['/dashboard/services/7/edit', true],
])('%s is taken into the app: %s', (path, claimed) => {
  expect(isClaimedWebPath(path)).toBe(claimed);
});

test.each([
  [`${SITE}/services/logo?src=x#top`, `${SITE}/services/logo?src=x&web=1#top`],
  [`http://www.NUVEL.example/services/logo`, `http://www.NUVEL.example/services/logo?web=1`],
  [`${SITE}/services/logo?web=1`, `${SITE}/services/logo?web=1`],
  [`${SITE}/terms`, `${SITE}/terms`],
  [`${SITE}.evil.com/services/logo`, `${SITE}.evil.com/services/logo`],
  [`${SITE}/freelancers#?web=1`, `${SITE}/freelancers?web=1#?web=1`],
])('%s opens in the browser as %s', (url, opened) => {
  expect(forBrowser(url)).toBe(opened);
});
