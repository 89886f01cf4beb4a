import { alert } from '@/device/alerts';
import { browserApp } from '@/device/browserApp';
import { openAddress } from '@/device/openAddress';
import { openUrl } from './openUrl';

jest.mock('@/device/alerts');
jest.mock('@/device/browserApp');
jest.mock('@/device/openAddress');

const SERVICE = 'https://nuvel.example/services/logo';
const openInBrowser = jest.fn<Promise<void>, [string]>();

type Case = {
  url: string;
  browser: 'missing' | 'fails' | 'works';
  opened: { browser?: string; platform?: string };
  told?: boolean;
};

test.each<Case>([
  { url: SERVICE, browser: 'works', opened: { browser: `${SERVICE}?web=1` } },
  { url: SERVICE, browser: 'missing', opened: { platform: `${SERVICE}?web=1` } },
  // The device would hand it back to the app, which would open it again, and so on.
  { url: `${SERVICE}?web=1`, browser: 'missing', opened: {}, told: true },
  { url: `${SERVICE}?web=1`, browser: 'fails', opened: {}, told: true },
  {
    url: 'https://elsewhere.example/?web=1',
    browser: 'works',
    opened: { platform: 'https://elsewhere.example/?web=1' },
  },
])('$url with a browser app that $browser', async ({ url, browser, opened, told = false }) => {
  jest.resetAllMocks();
  if (browser === 'fails') openInBrowser.mockRejectedValue(new Error('No browser'));
  else openInBrowser.mockResolvedValue();
  jest.mocked(browserApp).mockReturnValue(browser === 'missing' ? null : { openInBrowser });
  jest.mocked(openAddress).mockResolvedValue();

  expect(await openUrl(url)).toBe(!told);
  if (browser === 'works') expect(openInBrowser.mock.calls[0]?.[0]).toBe(opened.browser);
  expect(jest.mocked(openAddress).mock.calls[0]?.[0]).toBe(opened.platform);
  expect(alert).toHaveBeenCalledTimes(told ? 1 : 0);
});
