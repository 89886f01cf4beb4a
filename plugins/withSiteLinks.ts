import type { ConfigPlugin } from 'expo/config-plugins';
import { gaps, notInEnglish, pages } from '../src/core/claimedPages.json';

/** In the manifest's own words, where a star repeats the sign before it. */
function manifestPath(page: string): { path: string } | { pathPattern: string } {
  const pathPattern = page.replace(/:\w+/, (gap) => gaps[gap as keyof typeof gaps].inManifest);
  return pathPattern === page ? { path: page } : { pathPattern };
}

/** Links of the web site open the app; each page is there in English, too, below /en. */
const withSiteLinks: ConfigPlugin<{ siteOrigin: string }> = (config, { siteOrigin }) => {
  const { protocol, hostname } = new URL(siteOrigin);
  const site = { scheme: protocol.replace(':', ''), host: hostname };
  const claimed = [...pages, ...pages.map((page) => `/en${page}`), ...notInEnglish];
  config.android = {
    ...config.android,
    intentFilters: [
      ...(config.android?.intentFilters ?? []),
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: claimed.map((page) => ({ ...site, ...manifestPath(page) })),
      },
    ],
  };
  return config;
};

export default withSiteLinks;
