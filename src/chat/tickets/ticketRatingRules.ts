import { SITE_ORIGIN } from '@/core/config';
import { splitLinkified } from '@/ui/linkRules';

const escaped = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
const [SCHEME = '', DOMAIN = ''] = SITE_ORIGIN.split('://');

const RATING_LINK = new RegExp(
  `^${escaped(SCHEME)}://(?:www\\.)?${escaped(DOMAIN)}(?:/en)?/support/rate/?\\?([^#]*)`,
  'i',
);
const UUID = /^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** The ticket that a link asks to rate; null for any other link. */
export function ticketRatingIdFromUrl(url: string): string | null {
  const query = RATING_LINK.exec(url.trim())?.[1];
  let ticketId = '';
  for (const part of query?.split('&') ?? []) {
    const [name, value = ''] = part.split('=');
    // Such a link is for somebody without an account, and belongs to the website.
    if (name === 't') return null;
    if (name === 'c') ticketId = value;
  }
  return UUID.test(ticketId) ? ticketId.toLowerCase() : null;
}

/** The words with which the platform asks to rate a ticket, without their link; null for all others. */
export function ratingRequest(
  text: string | null | undefined,
): { words: string; ticketId: string } | null {
  for (const { text: link, url } of splitLinkified(text)) {
    const ticketId = url && ticketRatingIdFromUrl(url);
    if (ticketId) return { words: (text ?? '').replace(link, '').trim(), ticketId };
  }
  return null;
}

/** "retry" and "signIn" may pass, the others won't. */
export type RatingLoadFailure = 'retry' | 'signIn' | 'otherAccount' | 'invalid';

export function ratingLoadFailure(
  status: number | undefined,
  signedIn: boolean,
): RatingLoadFailure {
  if (status === 422) return 'invalid';
  if (status === 404) return signedIn ? 'otherAccount' : 'invalid';
  return status === 401 && signedIn ? 'signIn' : 'retry';
}
