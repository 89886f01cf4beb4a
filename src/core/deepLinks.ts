import { isClaimedWebPath } from './claimedPages';
import { SITE_ORIGIN } from './config';
import { TAB_IDS, type TabId } from './navigation';
import { sanitizeUsername } from './usernameRules';

export type PaymentReturnStatus = 'success' | 'cancel' | 'fail' | 'unknown';

export type DeepLink =
  | { kind: 'email_verified'; status: 'ok'; account?: string }
  | { kind: 'email_verified'; status: 'error'; reason?: string }
  | { kind: 'tab_switch'; tab: TabId }
  | { kind: 'service_detail'; slug: string }
  | { kind: 'service_short'; code: string }
  | { kind: 'service_category'; slug: string }
  | { kind: 'order_detail'; id: string }
  | { kind: 'contract_detail'; id: string }
  | { kind: 'job_detail'; id: string }
  /** Where a guest goes on who wanted to post a project; no address leads there. */
  | { kind: 'post_job' }
  | { kind: 'freelancer_profile'; username: string }
  | { kind: 'freelancer_list' }
  | { kind: 'thread'; conversationId: string }
  | { kind: 'notifications' }
  | { kind: 'payments' }
  | { kind: 'receipt'; id: string }
  | { kind: 'edit_service'; id: string }
  | {
      kind: 'payment_result';
      status: PaymentReturnStatus;
      orderId?: string;
      reason?: string;
      card?: true;
    }
  | { kind: 'unknown'; rawUrl: string }
  | { kind: 'web_fallback'; url: string };

const APP_PREFIX = 'nuvel://';
const WEB_PREFIX = `${SITE_ORIGIN}/`;
/** Marks a link to the site that must stay in the browser. */
const WEB_HANDOFF_PARAM = 'web';
const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;
const SHORT_CODE = /^[0-9a-f]{8}$/i;

const NEEDS_SESSION = new Set<DeepLink['kind']>([
  'order_detail',
  'contract_detail',
  'thread',
  'notifications',
  'payments',
  'receipt',
  'edit_service',
  'post_job',
]);

export function deepLinkRequiresAuth(link: DeepLink): boolean {
  if (link.kind === 'tab_switch') return ['inbox', 'profile', 'orders'].includes(link.tab);
  return NEEDS_SESSION.has(link.kind);
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

function parseQuery(query: string): Map<string, string> {
  const values = new Map<string, string>();
  for (const piece of query.split('&')) {
    if (!piece) continue;
    const equals = piece.indexOf('=');
    const key = equals < 0 ? piece : piece.slice(0, equals);
    values.set(decoded(key), equals < 0 ? '' : decoded(piece.slice(equals + 1)));
  }
  return values;
}

function pathSegments(path: string): string[] {
  return path.replace(/\/+$/, '').split('/').map(decoded);
}

export function parseDeepLink(url: string): DeepLink | null {
  if (url.startsWith(WEB_PREFIX)) return parseWebLink(url, url.slice(WEB_PREFIX.length));
  if (!url.startsWith(APP_PREFIX)) return null;

  const [path = '', queryText = ''] = url.slice(APP_PREFIX.length).split('?');
  const segments = pathSegments(path);
  const [first = '', second = ''] = segments;
  if (segments.length === 1 && !first) return null;
  const query = parseQuery(queryText);

  if (first === 'verified') return verifiedLink(query);
  if (segments.length === 1 && isTab(first)) return { kind: 'tab_switch', tab: first };
  if (segments.length === 2 && second) {
    if (first === 'services') return { kind: 'service_detail', slug: second };
    if (first === 'orders' && UUID.test(second)) return { kind: 'order_detail', id: second };
    if (first === 'messages' && UUID.test(second))
      return { kind: 'thread', conversationId: second };
    if (first === 'payment' && second === 'result') return paymentResultLink(query);
  }
  return { kind: 'unknown', rawUrl: url };
}

function isTab(text: string): text is TabId {
  return (TAB_IDS as readonly string[]).includes(text);
}

function verifiedLink(query: Map<string, string>): DeepLink | null {
  const status = query.get('status');
  if (status === 'ok') {
    const account = query.get('account');
    // The screen repeats the name: any page could put words of its own into the app's mouth.
    const named = account && sanitizeUsername(account) === account;
    return { kind: 'email_verified', status, ...(named && { account }) };
  }
  if (status === 'error') {
    const reason = query.get('reason');
    return { kind: 'email_verified', status, ...(reason && { reason }) };
  }
  return null;
}

const PAYMENT_STATUS: Record<string, PaymentReturnStatus> = {
  success: 'success',
  cancel: 'cancel',
  cancelled: 'cancel',
  canceled: 'cancel',
  expired: 'cancel',
  fail: 'fail',
  failed: 'fail',
  declined: 'fail',
};

function paymentResultLink(query: Map<string, string>): DeepLink {
  const status = (query.get('status') ?? '').toLowerCase();
  const orderId = query.has('order') ? query.get('order') : query.get('order_id');
  const reason = query.get('reason');
  return {
    kind: 'payment_result',
    status: Object.hasOwn(PAYMENT_STATUS, status) ? PAYMENT_STATUS[status]! : 'unknown',
    ...(orderId && { orderId }),
    ...(reason && { reason }),
    ...(query.get('gw') === 'card' && { card: true as const }),
  };
}

function parseWebLink(url: string, rest: string): DeepLink | null {
  const path = rest.split(/[?#]/, 1)[0] ?? '';
  // The phone hands claimed pages to the app alone: what it has no screen for, a browser shows.
  const elsewhere = () =>
    isClaimedWebPath(`/${path}`) ? ({ kind: 'web_fallback', url } as const) : null;
  const question = rest.indexOf('?');
  const query = parseQuery(question < 0 ? '' : rest.slice(question + 1).split('#', 1)[0]!);
  if (query.get(WEB_HANDOFF_PARAM) === '1') return elsewhere();

  const segments = pathSegments(path);
  if (segments[0] === 'en') segments.shift();
  const [first, second = '', third = ''] = segments;

  if (segments.length === 1 && first === 'app') return { kind: 'tab_switch', tab: 'home' };
  if (segments.length === 1 && first === 'freelancers') return { kind: 'freelancer_list' };
  if (first === 'services' && second === 'category') {
    return segments.length === 3 && third
      ? { kind: 'service_category', slug: third }
      : { kind: 'tab_switch', tab: 'browse' };
  }
  if (segments.length === 2 && second) {
    if (first === 's' && SHORT_CODE.test(second)) {
      return { kind: 'service_short', code: second.toLowerCase() };
    }
    if (first === 'services') return { kind: 'service_detail', slug: second };
    if (first === 'jobs' && UUID.test(second)) return { kind: 'job_detail', id: second };
    if (first === 'profile') return { kind: 'freelancer_profile', username: second };
  }
  if (first === 'dashboard') return dashboardLink(url, segments.slice(1), query);
  return elsewhere();
}

function dashboardLink(url: string, segments: string[], query: Map<string, string>): DeepLink {
  const [first, second = '', third = ''] = segments;
  const idIn = (parameter: string) => {
    const value = query.get(parameter) ?? '';
    return UUID.test(value) ? value : null;
  };
  if (segments.length === 2 && first === 'contracts' && second) {
    return { kind: 'contract_detail', id: second };
  }
  if (segments.length === 2 && first === 'services' && second === 'orders') {
    const id = idIn('order');
    return id ? { kind: 'order_detail', id } : { kind: 'tab_switch', tab: 'orders' };
  }
  if (segments.length === 3 && first === 'services' && second && third === 'edit') {
    return { kind: 'edit_service', id: second };
  }
  if (segments.length === 1 && first === 'messages') {
    const conversationId = idIn('conversation');
    return conversationId
      ? { kind: 'thread', conversationId }
      : { kind: 'tab_switch', tab: 'inbox' };
  }
  if (segments.length === 1 && first === 'notifications') return { kind: 'notifications' };
  if (segments.length === 1 && first === 'payments') return { kind: 'payments' };
  if (segments.length === 3 && first === 'payments' && second === 'receipt' && third) {
    return { kind: 'receipt', id: third };
  }
  return { kind: 'web_fallback', url };
}

const siteHost = SITE_ORIGIN.replace(/^https?:\/\//i, '').replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
const SITE_URL = new RegExp(`^https?://(?:www\\.)?${siteHost}(?=$|[/?#])`, 'i');
const HANDOFF_MARK = new RegExp(`[?&]${WEB_HANDOFF_PARAM}=1(?:&|$)`);

export function isSiteUrl(url: string): boolean {
  return SITE_URL.test(url);
}

function isClaimedUrl(url: string): boolean {
  return isSiteUrl(url) && isClaimedWebPath(url.replace(SITE_URL, '').split(/[?#]/, 1)[0] || '/');
}

/** A link that the device hands to the app although it is marked for the browser. */
export function isMarkedForBrowser(url: string): boolean {
  return isClaimedUrl(url) && HANDOFF_MARK.test(url.split('#', 1)[0]!);
}

/** Marks a claimed link of the site, so that the device opens it in a browser and not in the app. */
export function forBrowser(url: string): string {
  if (!isClaimedUrl(url) || isMarkedForBrowser(url)) return url;
  const hash = url.indexOf('#');
  const rest = hash < 0 ? url : url.slice(0, hash);
  const fragment = hash < 0 ? '' : url.slice(hash);
  return `${rest}${rest.includes('?') ? '&' : '?'}${WEB_HANDOFF_PARAM}=1${fragment}`;
}
