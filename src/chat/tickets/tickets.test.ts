import { SITE_ORIGIN } from '@/core/config';
import { conversationPreview } from '../messages/messageKinds';
import { ratingLoadFailure, ratingRequest, ticketRatingIdFromUrl } from './ticketRatingRules';
import { supportStatusMeta, ticketActionsFor, ticketRef } from './ticketWords';

const ID = '5f0c2a52-7d0e-4a0e-9d6c-0d6a3d0a7b11';
const HOST = SITE_ORIGIN.replace('https://', '');

test.each([
  [`${SITE_ORIGIN}/support/rate?c=${ID}`, true],
  [`https://WWW.${HOST}/EN/Support/rate/?x=1&c=${ID.toUpperCase()}#top`, true],
  [`${SITE_ORIGIN}/support/rate?c=nobody&c=${ID}`, true],
  [`${SITE_ORIGIN}/support/rate?c=${ID}&t=secret`, false],
  [`${SITE_ORIGIN}/support/rate?C=${ID}`, false],
  [`${SITE_ORIGIN}/support/rate?c=nobody`, false],
  [`${SITE_ORIGIN}/support/rate`, false],
  [`${SITE_ORIGIN}:8443/support/rate?c=${ID}`, false],
  [`https://me@${HOST}/support/rate?c=${ID}`, false],
  [`https://${HOST}.evil.example/support/rate?c=${ID}`, false],
  [`http://${HOST}/support/rate?c=${ID}`, false],
])('the link %s asks for a rating here: %s', (link, expected) => {
  expect(ticketRatingIdFromUrl(` ${link} `)).toBe(expected ? ID : null);
});

test('a request to rate is read without its address', () => {
  const words = 'Your request is solved. How did we do?';
  const request = `${words} ${SITE_ORIGIN}/en/support/rate?c=${ID}`;
  expect(ratingRequest(request)).toEqual({ words, ticketId: ID });
  expect(conversationPreview(request, 3)).toBe(words);
  const other = `${words} ${SITE_ORIGIN}/support`;
  expect(ratingRequest(other)).toBeNull();
  expect(conversationPreview(other, 3)).toBe(other);
});

test('what a failed load means', () => {
  const outcomes = [401, 404, 422, 500, undefined].map((status) => ratingLoadFailure(status, true));
  expect(outcomes).toEqual(['signIn', 'otherAccount', 'invalid', 'retry', 'retry']);
  expect([401, 404].map((status) => ratingLoadFailure(status, false))).toEqual([
    'retry',
    'invalid',
  ]);
});

const ME = 'me';
const actions = (support_status: string, holder: string | null, isAdmin: boolean) =>
  Object.entries(
    ticketActionsFor(
      { support_status, support_assignee: holder ? { id: holder } : null },
      ME,
      isAdmin,
    ),
  )
    .filter(([, allowed]) => allowed)
    .map(([name]) => name.slice(3))
    .join(' ');

test.each([
  ['open', null, 'Claim', 'Claim Reassign'],
  ['open', ME, 'Release', 'Release Reassign'],
  ['open', 'other', '', 'TakeOver Reassign'],
  ['waiting_customer', ME, 'Release Resolve', 'Release Resolve Reassign'],
  ['in_progress', 'other', '', 'TakeOver Reassign'],
  ['resolved', null, 'Reopen', 'Reopen'],
  ['resolved', ME, 'Reopen', 'Reopen'],
  ['resolved', 'other', '', ''],
  ['archived', ME, '', ''],
])('a ticket %s held by %s: agents may %s, administrators %s', (status, holder, agent, admin) => {
  expect([actions(status, holder, false), actions(status, holder, true)]).toEqual([agent, admin]);
});

test('nothing is allowed without a viewer or a ticket', () => {
  const nothing = [
    ticketActionsFor({ support_status: 'open' }, null, true),
    ticketActionsFor({ support_status: 'resolved' }, null, true),
    ticketActionsFor(null, ME, true),
  ];
  expect(nothing.flatMap((flags) => Object.values(flags))).not.toContain(true);
  expect([supportStatusMeta('constructor'), supportStatusMeta(null)]).toEqual([null, null]);
  expect(ticketRef(ID)).toBe('SUP-5F0C2A52');
});
