import { isSafeAddress } from '@/core/config';
import { type DeepLink, parseDeepLink } from '@/core/deepLinks';
import { QI_CARD_PAYMENT_HOSTS, RETURN_HOSTS, SUPERQI_LINK_HOST } from './paymentHosts';

export type PaymentResultLink = Extract<DeepLink, { kind: 'payment_result' }>;

/** What to do with an address that the payment page is about to load. */
export type CheckoutNavigationDecision =
  | { action: 'allow' | 'block' }
  /** The gateway sends the buyer back. */
  | { action: 'result'; link: PaymentResultLink }
  /** Another app's matter. */
  | { action: 'external'; url: string }
  /** The page goes on at this address instead. */
  | { action: 'redirect'; url: string };

type UrlParts = { scheme: string; host: string; path: string; query: string };

const SCHEME = /^[a-z][a-z0-9+.-]*:/i;
// Browsers read a backslash as a slash: what follows one is no host.
const URL_PARTS = /^([a-z][a-z0-9+.-]*):\/\/([^/?#\\]*)([^?#]*)(?:\?([^#]*))?/i;

export function splitUrl(url: string): UrlParts | null {
  const [, scheme, authority = '', path, query = ''] = URL_PARTS.exec(url.trim()) ?? [];
  if (!scheme) return null;
  const host = authority.slice(authority.lastIndexOf('@') + 1).replace(/:\d+$/, '');
  return { scheme: scheme.toLowerCase(), host: host.toLowerCase(), path: path || '/', query };
}

type IntentParts = { scheme: string | null; target: string | null; fallback: string | null };

/** Android's way to write "open this in that app, or else go there". */
export function parseIntentUrl(url: string): IntentParts | null {
  const [, body, list] = /^intent:\/\/([^#]*)#Intent;(.*)$/is.exec(url) ?? [];
  if (body === undefined || list === undefined) return null;
  const parameters = new Map<string, string>();
  for (const piece of list.split(';')) {
    const equals = piece.indexOf('=');
    if (equals > 0) parameters.set(piece.slice(0, equals), piece.slice(equals + 1));
  }
  const scheme = parameters.get('scheme')?.toLowerCase() || null;
  return {
    scheme,
    target: scheme && `${scheme}://${body}`,
    fallback: secureFallback(parameters.get('S.browser_fallback_url')),
  };
}

function secureFallback(written = ''): string | null {
  try {
    const address = decodeURIComponent(written);
    return /^https:\/\//i.test(address) ? address : null;
  } catch {
    return null;
  }
}

export function isCheckoutReturnUrl(url: string): boolean {
  const parts = splitUrl(url);
  return (
    parts !== null &&
    (parts.scheme === 'https' || parts.scheme === 'http') &&
    RETURN_HOSTS.includes(parts.host) &&
    /^(?:\/en)?\/payment\/result\/*$/.test(parts.path)
  );
}

/** The way back that every payment page ends with, in whichever form it comes. */
export function parseCheckoutReturn(url: string): PaymentResultLink | null {
  const address = appAddress(url);
  const link = address && parseDeepLink(address);
  return link && link.kind === 'payment_result' ? link : null;
}

function appAddress(url: string): string | null {
  if (isCheckoutReturnUrl(url)) {
    const query = splitUrl(url)?.query;
    return `nuvel://payment/result${query && `?${query}`}`;
  }
  if (/^nuvel:\/\//i.test(url)) return url.split('#', 1)[0]!;
  const intent = parseIntentUrl(url);
  return intent?.scheme === 'nuvel' ? intent.target : null;
}

/** A link that the SuperQi wallet takes. */
export function isSuperQiAppLink(url: string): boolean {
  const parts = splitUrl(url);
  return (
    parts?.scheme === 'https' &&
    parts.host === SUPERQI_LINK_HOST &&
    /^\/(?:shortlink|page\/qicard-web)\//i.test(parts.path)
  );
}

const PAGE_SCHEMES = /^(?:https:\/\/|about:|data:|blob:|javascript:)/;

export function classifyCheckoutNavigation(
  url: string,
  topFrame = true,
): CheckoutNavigationDecision {
  const link = parseCheckoutReturn(url);
  if (link) return { action: 'result', link };

  const address = url.trim().toLowerCase();
  if (address.startsWith('file:')) return { action: 'block' };
  if (!topFrame) return { action: 'allow' };
  if (isSuperQiAppLink(url)) return { action: 'external', url: url.trim() };
  if (PAGE_SCHEMES.test(address) || isSafeAddress(address)) return { action: 'allow' };
  if (/^(?:http:\/\/|nuvel:)/.test(address)) return { action: 'block' };
  if (!address.startsWith('intent:')) {
    return SCHEME.test(address) ? { action: 'external', url } : { action: 'block' };
  }
  const intent = parseIntentUrl(url);
  if (intent?.fallback) return { action: 'redirect', url: intent.fallback };
  return intent?.target ? { action: 'external', url: intent.target } : { action: 'block' };
}

const QI_CARD_PAGE =
  /^\/api\/v1\/payment\/([0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12})(?:\/|$)/i;

/** The payment behind a Qi Card page, which the SuperQi wallet can pay as well. */
export function qiCardPaymentId(url: string): string | null {
  const parts = isSafeAddress(url.trim()) ? splitUrl(url) : null;
  if (!parts || !QI_CARD_PAYMENT_HOSTS.includes(parts.host)) return null;
  return QI_CARD_PAGE.exec(parts.path)?.[1]?.toLowerCase() ?? null;
}
