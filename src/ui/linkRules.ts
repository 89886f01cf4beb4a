import { SITE_ORIGIN } from '@/core/config';
import { type DeepLink, parseDeepLink } from '@/core/deepLinks';
import { openUrl } from '@/core/openUrl';
import { useAuthStore } from '@/core/session/authStore';

export type LinkPart = {
  text: string;
  /** The address to open; null for plain text. */
  url: string | null;
};

const SITE_DOMAIN = SITE_ORIGIN.replace(/^https?:\/\//, '');
const SITE_DOMAIN_PATTERN = SITE_DOMAIN.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');

// ---- Finding links ----

// In order: with a scheme, from "www.", the site's own domain written bare.
const LINK = new RegExp(
  [
    'https?://\\S+',
    'www\\.\\S+\\.[a-z]{2}\\S*',
    `(${SITE_DOMAIN_PATTERN})(?![\\w-])(?:[/?#]\\S*)?`,
  ].join('|'),
  'gi',
);
// The site's domain behind one of these ends an e-mail address or another name.
const CONTINUES_A_NAME = /[\w.@/-]/;
const SENTENCE_END = /[.,!?:;'")\]}،؛؟»…]+$/;
/** No browser goes to a host with other signs, but some look like the slash that ends a host. */
const HOST = /^[\p{L}\p{M}\p{Nd}._-]+$/u;

export function splitLinkified(text: string | null | undefined): LinkPart[] {
  if (!text) return [];
  const parts: LinkPart[] = [];
  let plainFrom = 0;
  for (const match of text.matchAll(LINK)) {
    const isBareDomain = match[1] !== undefined;
    if (isBareDomain && CONTINUES_A_NAME.test(text.charAt(match.index - 1))) continue;
    const link = match[0].replace(SENTENCE_END, '');
    const url = /^http/i.test(link) ? link : `https://${link}`;
    if (!HOST.test(linkHost(url))) continue;
    if (match.index > plainFrom) {
      parts.push({ text: text.slice(plainFrom, match.index), url: null });
    }
    parts.push({ text: link, url });
    plainFrom = match.index + link.length;
  }
  if (plainFrom < text.length) parts.push({ text: text.slice(plainFrom), url: null });
  return parts;
}

export function hasLink(text: string | null | undefined): boolean {
  return splitLinkified(text).some((part) => part.url !== null);
}

// ---- Short labels ----

export const MAX_LINK_LABEL = 32;
const ELLIPSIS = '…';
const WORD_JOINER = '\u2060';

/** Host and as much of the path as a chat bubble has room for. */
export function shortLinkText(link: string): string {
  const label = link
    .replace(/^https?:\/\//i, '')
    .replace(/^www\./i, '')
    .replace(/[?#].*$/s, '')
    .replace(/\/+$/, '');
  if (label.length <= MAX_LINK_LABEL) return label;
  const [host, firstSegment, ...deeper] = label.split('/');
  const hostAndSegment = `${host}/${firstSegment}/${ELLIPSIS}`;
  if (deeper.length > 0 && hostAndSegment.length <= MAX_LINK_LABEL) return hostAndSegment;
  return label.slice(0, MAX_LINK_LABEL - 1) + ELLIPSIS;
}

/** Text breaks its lines at punctuation; joiners around it keep a label in one piece. */
export function unbreakableLinkLabel(label: string): string {
  return label
    .replace(/[!-/:-@[-`{-~…]/g, `${WORD_JOINER}$&${WORD_JOINER}`)
    .replace(/\u2060{2,}/g, WORD_JOINER)
    .replace(/^\u2060|\u2060$/g, '');
}

export function shortLinkLabel(link: string): string {
  return unbreakableLinkLabel(shortLinkText(link));
}

// ---- Where a link leads ----

const OWN_SITE = new RegExp(`^https?://(?:www\\.)?${SITE_DOMAIN_PATTERN}(?=$|[/?#])`, 'i');
const HOME_PATH = /^\/?(?:en\/?)?$/i;

export function isOwnSiteUrl(url: string): boolean {
  return OWN_SITE.test(url);
}

export function canonicalOwnSiteUrl(url: string): string {
  return url.replace(OWN_SITE, SITE_ORIGIN);
}

/** The screen that shows a page of the product's site; null when the app has none. */
export function ownSiteDeepLink(url: string): DeepLink | null {
  if (!isOwnSiteUrl(url)) return null;
  const canonical = canonicalOwnSiteUrl(url);
  const path = canonical.slice(SITE_ORIGIN.length).replace(/[?#].*$/s, '');
  if (HOME_PATH.test(path)) return { kind: 'tab_switch', tab: 'home' };
  const link = parseDeepLink(canonical);
  return link?.kind === 'unknown' ? null : link;
}

/**
 * The host that a browser would go to. What stands before an "@" is a user name only up to the
 * first slash: in "https://bad.example/@bank.example" it is part of the path.
 */
export function linkHost(url: string): string {
  const authority = url.match(/^[a-z][a-z0-9+.-]*:\/\/([^/\\?#]*)/i)?.[1] ?? '';
  const host = authority.slice(authority.lastIndexOf('@') + 1).replace(/:\d*$/, '');
  return host || url;
}

/** Own pages open in the app; for every other address `confirm` asks the person first. */
export function openLinkedUrl(url: string, confirm: (url: string, host: string) => void): void {
  if (!isOwnSiteUrl(url)) {
    confirm(url, linkHost(url));
    return;
  }
  const link = ownSiteDeepLink(url);
  if (link) useAuthStore.getState().setPendingDeepLink(link);
  else void openUrl(canonicalOwnSiteUrl(url));
}
