import type { ConfigPlugin } from 'expo/config-plugins';

/** The site's pages that the phone may open in the app; a star repeats the sign before it. */
const PATTERNS = [
  '/services/..*',
  '/profile/..*',
  // A short code has 8 digits, a project's id 36 signs.
  `/s/${'.'.repeat(8)}`,
  `/jobs/${'.'.repeat(36)}`,
  '/dashboard/contracts/.*',
  '/dashboard/payments/receipt/.*',
  '/dashboard/services/..*/edit',
];
const PATHS = [
  '/freelancers',
  '/dashboard/services/orders',
  '/dashboard/messages',
  '/dashboard/notifications',
  '/dashboard/payments',
];

/** Links of the web site open the app; each page is there in English, too, below /en. */
const withSiteLinks: ConfigPlugin<{ siteOrigin: string }> = (config, { siteOrigin }) => {
  const { protocol, hostname } = new URL(siteOrigin);
  const site = { scheme: protocol.replace(':', ''), host: hostname };
  const inBothLanguages = (paths: string[]) => paths.flatMap((path) => [path, `/en${path}`]);
  const data = [
    ...inBothLanguages(PATTERNS).map((pathPattern) => ({ ...site, pathPattern })),
    ...[...inBothLanguages(PATHS), '/app'].map((path) => ({ ...site, path })),
  ];
  config.android = {
    ...config.android,
    intentFilters: [
      ...(config.android?.intentFilters ?? []),
      { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data },
    ],
  };
  return config;
};

export default withSiteLinks;
