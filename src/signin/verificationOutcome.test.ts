import { type VerifiedLink, verificationOutcome } from './verificationOutcome';

const SARA = { username: 'sara', email: 'sara@nuvel.test' };
const confirmed = (account?: string): VerifiedLink => ({
  kind: 'email_verified',
  status: 'ok',
  account,
});
const failed = (reason?: string): VerifiedLink => ({
  kind: 'email_verified',
  status: 'error',
  reason,
});

it.each([
  ['another account than the one here', confirmed('ali'), SARA, /@ali .*different.*\(@sara\)/],
  ['the account here', confirmed('sara'), SARA, /^The email of account @sara is confirmed\.$/],
  ['an account, to a guest', confirmed('ali'), null, /^The email of account @ali is confirmed\.$/],
  ['no account, signed in', confirmed(), SARA, /order, sell and withdraw/],
  ['no account, to a guest', confirmed(), null, /You can now sign in/],
])('confirmed: %s', (_case, link, viewer, message) => {
  const outcome = verificationOutcome(link, viewer, false);
  expect(outcome).toMatchObject({ tone: 'success', canResend: false });
  expect(outcome.message).toMatch(message);
});

it.each([
  ['expired', failed('expired'), SARA, false, 'warning', true],
  ['expired, and sent again', failed('expired'), SARA, true, 'warning', false],
  ['expired, to a guest', failed('expired'), null, false, 'warning', false],
  [
    'expired, without an address',
    failed('expired'),
    { ...SARA, email: '' },
    false,
    'warning',
    false,
  ],
  ['any other reason', failed('broken'), SARA, false, 'danger', false],
  ['no reason', failed(), SARA, false, 'danger', false],
])('not confirmed: %s', (_case, link, viewer, resent, tone, canResend) => {
  expect(verificationOutcome(link, viewer, resent)).toMatchObject({ tone, canResend });
});
