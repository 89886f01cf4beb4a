import { getItem, removeItems, setItem } from '@/device/keyValue';
import {
  formatResendWait,
  loadResendState,
  readResendHistory,
  recordResend,
  secondsUntilNextResend,
} from './resendLimits';

const LOG = 'nuvel.verifyResendLog';
const OLDER = 'nuvel.verifyResendAt';
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const NOW = Date.UTC(2027, 0, 10, 12);

beforeEach(() => removeItems([LOG, OLDER]));

it.each([
  ['nothing sent yet', [], 0],
  ['the gap after one', [-2 * MINUTE], 180],
  ['three within the hour', [0, -5 * MINUTE, -10 * MINUTE], 3000],
  ['the first of three just left the hour', [-10 * MINUTE, -30 * MINUTE, -HOUR], 0],
  ['six within the day', [0, -1, -2, -3, -4, -5].map((hours) => hours * HOUR), 19 * 3600],
  ['the first of six just left the day', [-6, -7, -8, -9, -10, -24].map((h) => h * HOUR), 0],
  ['a time after now, as the clock was set back', [5 * MINUTE], 0],
])('waits for %s', (_case, sentAgo, seconds) => {
  const history = sentAgo.map((ms) => NOW + ms);
  expect(secondsUntilNextResend(history, NOW)).toBe(seconds);
});

it('counts the one resend that an earlier version noted, and takes it over', async () => {
  await setItem(OLDER, String(NOW - 2 * MINUTE));
  expect(await loadResendState(NOW)).toEqual({ wait: 180, today: 1 });

  const later = NOW + 4 * MINUTE;
  expect(await recordResend(later)).toEqual({ wait: 300, today: 2 });
  expect(await readResendHistory()).toEqual([NOW - 2 * MINUTE, later]);
  expect(await getItem(OLDER)).toBeNull();
});

it('forgets what is a day old, and starts afresh from a log that it can not read', async () => {
  await setItem(LOG, JSON.stringify([NOW - 24 * HOUR, String(NOW - HOUR), null, 'x']));
  expect(await recordResend(NOW)).toMatchObject({ today: 2 });
  expect(await readResendHistory()).toEqual([NOW - HOUR, NOW]);

  await setItem(LOG, '[1,');
  await setItem(OLDER, String(NOW));
  expect(await loadResendState(NOW)).toEqual({ wait: 0, today: 0 });
});

it.each([
  [59, '0:59'],
  [300, '5:00'],
  [3600, '1:00:00'],
  [86_399, '23:59:59'],
])('writes %d seconds as %s', (seconds, text) => {
  expect(formatResendWait(seconds)).toBe(text);
});
