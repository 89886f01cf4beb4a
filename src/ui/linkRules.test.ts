import {
  canonicalOwnSiteUrl,
  hasLink,
  linkHost,
  openLinkedUrl,
  ownSiteDeepLink,
  shortLinkText,
  splitLinkified,
  unbreakableLinkLabel,
} from './linkRules';

const mockSetPendingDeepLink = jest.fn();
const mockOpenUrl = jest.fn();
jest.mock('@/core/config', () => ({ SITE_ORIGIN: 'https://nuvel.example' }));
jest.mock('@/core/openUrl', () => ({ openUrl: (url: string) => mockOpenUrl(url) }));
jest.mock('@/core/session/authStore', () => ({
  useAuthStore: { getState: () => ({ setPendingDeepLink: mockSetPendingDeepLink }) },
}));

/** Links in angle brackets, with their address where it differs from the text. */
function marked(text: string): string {
  return splitLinkified(text)
    .map(({ text: part, url }) => {
      if (url === null) return part;
      return url === part ? `<${part}>` : `<${part}=${url}>`;
    })
    .join('');
}

test.each([
  ['See https://a.example/x.', 'See <https://a.example/x>.'],
  ['(HTTP://A.example) ok', '(<HTTP://A.example>) ok'],
  ['هل رأيت https://a.example؟', 'هل رأيت <https://a.example>؟'],
  ['www.a.example, then', '<www.a.example=https://www.a.example>, then'],
  ['www.nothing is no link', 'www.nothing is no link'],
  ['at nuvel.example/en today', 'at <nuvel.example/en=https://nuvel.example/en> today'],
  ['me@nuvel.example', 'me@nuvel.example'],
  ['old.nuvel.example and nuvel.example-shop', 'old.nuvel.example and nuvel.example-shop'],
  ['https://... is cut', 'https://... is cut'],
  ['https://a.example https://b.example', '<https://a.example> <https://b.example>'],
  ['https://nuvel.example\u2044login.bad.example', 'https://nuvel.example\u2044login.bad.example'],
  ['www.nuvel.example\u2215login.bad.example/x', 'www.nuvel.example\u2215login.bad.example/x'],
  ['https://سوق.example/x', '<https://سوق.example/x>'],
  ['http://localhost:8080/x', '<http://localhost:8080/x>'],
  ['https://my_shop.example/x', '<https://my_shop.example/x>'],
  ['', ''],
])('links of "%s"', (text, expected) => {
  expect(marked(text)).toBe(expected);
  expect(hasLink(text)).toBe(expected.includes('<'));
});

test.each([
  ['https://www.a.example/path/?q=1#x', 'a.example/path'],
  ['https://a.example/shop/a-very-long-name-of-a-page', 'a.example/shop/…'],
  ['https://a.example/one-segment-that-is-too-long', 'a.example/one-segment-that-is-t…'],
  ['https://a-host-that-is-longer-than-the-label.example', 'a-host-that-is-longer-than-the-…'],
])('short label of %s', (link, label) => {
  expect(shortLinkText(link)).toBe(label);
});

test('an unbreakable label joins its punctuation to what stands around it', () => {
  expect(unbreakableLinkLabel('a.b//…')).toBe(['a', '.', 'b', '/', '/', '…'].join('\u2060'));
});

test.each([
  ['https://shop.example/a', 'shop.example'],
  ['https://user:pass@shop.example:8443/a', 'shop.example'],
  ['https://bad.example/@bank.example', 'bad.example'],
  ['https://bad.example?@bank.example', 'bad.example'],
  ['https://bad.example#@bank.example', 'bad.example'],
  ['https://bad.example\\@bank.example', 'bad.example'],
  ['https://bank.example@x@bad.example/', 'bad.example'],
  ['mailto:me@shop.example', 'mailto:me@shop.example'],
])('%s leads to %s', (url, host) => {
  expect(linkHost(url)).toBe(host);
});

test.each(['https://nuvel.example', 'http://www.nuvel.example/', 'https://nuvel.example/EN/?x=1'])(
  '%s is the home tab',
  (url) => {
    expect(ownSiteDeepLink(url)).toEqual({ kind: 'tab_switch', tab: 'home' });
  },
);

test('own pages open in the app, others only after a question', () => {
  const confirm = jest.fn();
  openLinkedUrl('http://www.nuvel.example/services/logo-design', confirm);
  expect(mockSetPendingDeepLink).toHaveBeenCalledTimes(1);
  expect(confirm).not.toHaveBeenCalled();

  for (const outside of ['https://blog.nuvel.example/', 'https://nuvel.example@bad.example/']) {
    openLinkedUrl(outside, confirm);
    expect(confirm).toHaveBeenLastCalledWith(outside, linkHost(outside));
  }
  expect(mockOpenUrl).not.toHaveBeenCalled();
  expect(canonicalOwnSiteUrl('http://www.nuvel.example?x')).toBe('https://nuvel.example?x');
});
