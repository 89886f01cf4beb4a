import type { CrashEvent } from '@/device/crashClient';
import { beforeCrashSend, scrubSensitiveText, scrubSensitiveValue } from './crashScrubbing';

const JWT = 'eyJhbGciOiJIUzI1NiJ9.eyJzdWIiOiIxMjM0NTY3ODkwIn0.c2lnbmF0dXJl';

const SECRETS: [string, string][] = [
  ['a bearer', 'bearer opaque.Token-1~x/y+z='],
  ['a token', JWT],
  ['a mail address', 'zainab.k+jobs@mail.nuvel.test'],
  ['a mail address in a link', 'zainab.k%40nuvel.test'],
  ['a phone number', '07701234567'],
  ['a phone number with blanks', '0770 123 4567'],
  ['a phone number from abroad', '+964 770 123 4567'],
  ['its other form', '00964-770-123-4567'],
  ['a card number', '4111 1111 1111 1111'],
  ['an account number', '9988776655'],
  ['a ticket in an address', '?ticket=4f1c-9a'],
  ['the key of an authenticator app', '?secret=JBSWY3DPEHPK3PXP'],
];

test.each(SECRETS)('%s leaves the device in no part of a report', (_name, secret) => {
  const text = `Before ${secret} after`;
  const nested = { list: [{ note: text }] };
  const event: CrashEvent = {
    message: text,
    user: { id: 'u1', username: 'zainab', email: secret, ip_address: '10.1.2.3' },
    extra: nested,
    contexts: { extra: nested, state: { form: { password: secret, deep: nested } } },
    request: {
      url: `https://nuvel.test/find?q=${secret}`,
      query_string: `q=${secret}`,
      data: secret,
      cookies: { session: secret },
      headers: { 'X-Refresh-Token': secret, Referer: secret },
    },
    exception: { values: [{ type: 'Error', value: text }] },
    breadcrumbs: [{ message: text, data: { url: text, headers: { Authorization: text } } }],
    transaction: text,
    spans: [{ description: text, data: { url: text } }],
  };
  const sent = JSON.stringify(beforeCrashSend(event));

  expect(sent).not.toContain(secret);
  expect(sent).not.toContain('10.1.2.3');
  expect(sent).toMatch(/"message":"Before .* after"/);
  expect(sent).toContain('"user":{"id":"u1","username":"zainab"}');
});

const FORM = {
  note: 'kept',
  old_password: 'a "b" c',
  PIN: 1234,
  card: { cvv: 987 },
  recovery_codes: ['K1234'],
  email: null,
};
test.each([
  ['JSON', JSON.stringify(FORM)],
  ['JSON within JSON', JSON.stringify({ data: JSON.stringify(FORM) })],
  ['JSON that was cut off', JSON.stringify(FORM).slice(0, 42)],
])('secrets in %s are found by their names', (_name, text) => {
  const sent = scrubSensitiveText(`Refused: ${text}`);
  expect(sent).not.toMatch(/a .*b.* c|1234|987/);
  expect(sent).toMatch(/Refused: .*note.*kept.*old_password.*Filtered/);
});

test('what tells nothing about a person stays readable', () => {
  const harmless = 'Order 123456789 failed at 12:30 with 404 in 077 rooms for spin_pinned';
  expect(scrubSensitiveText(harmless)).toBe(harmless);
  expect(
    scrubSensitiveValue({ name: 'Zainab', spin: 1, PIN: 1234, accountId: 7, email: null }),
  ).toEqual({
    name: 'Zainab',
    spin: 1,
    PIN: '[Filtered]',
    accountId: '[Filtered]',
    email: null,
  });
});

test.each([
  ['letters', 'a'.repeat(100_000)],
  ['beginnings of tokens', 'eyJ'.repeat(33_000)],
  ['beginnings of tokens, and a dot', `${'eyJ'.repeat(33_000)}.${'a'.repeat(100_000)}`],
  ['a quote that never ends', `"${'pass'.repeat(25_000)}`],
  ['backslashes', '\\'.repeat(100_000)],
])('a long text without blanks holds up no phone: %s', (_name, text) => {
  const begun = performance.now();
  expect(scrubSensitiveText(text)).toBe(text);
  expect(performance.now() - begun).toBeLessThan(2000);
});

test('what lies deeper than the walk goes is left out, a circle included', () => {
  const circle: Record<string, unknown> = { phoneless: '07701234567' };
  circle.again = circle;
  const sent = JSON.stringify(scrubSensitiveValue(circle));
  expect(sent).toContain('"again":"[Filtered]"');
  expect(sent).not.toContain('0770');
});

test('a report keeps its trace, and names the installed build', () => {
  const trace = { trace_id: '1234567890123456789012345678abcd', span_id: '12345678901234ab' };
  const event = beforeCrashSend({ contexts: { trace, app: { app_build: 170 } } });
  expect(event.contexts?.trace).toMatchObject(trace);
  expect(event.tags).toEqual({ native_build: '170' });
});
