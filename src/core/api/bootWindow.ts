/** The first seconds belong to what the first screen needs. */
const BOOT_WINDOW_MS = 2500;

const BACKGROUND_PATHS = [
  '/system/announcement',
  '/system/app-release',
  '/payments/refund-details/pending',
  '/payments/payout-rules',
  '/metrics/',
  '/push-tokens',
  '/users/presence',
  '/stats/service-review-time',
  '/jobs/intent-gate',
  '/auth/ws-ticket',
];

/** On a clock that nobody can set. */
const loadedAt = performance.now();

/** From now on background calls are sent at once. */
export const isBootOver = () => performance.now() >= loadedAt + BOOT_WINDOW_MS;

/** How long a call has to wait before it is sent; 0 for all but background calls at the start. */
export function deferMsFor(url: string): number {
  const path = url
    .replace(/^https?:\/\/[^/]*/i, '')
    .replace(/^\/api\/v1(?=\/)/, '')
    .replace(/\?.*$/s, '');
  if (!BACKGROUND_PATHS.some((start) => path.startsWith(start))) return 0;
  return Math.max(0, loadedAt + BOOT_WINDOW_MS - performance.now());
}
