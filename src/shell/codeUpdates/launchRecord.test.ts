import {
  classifyRollback,
  type LaunchRecord,
  parseLaunchRecord,
  shouldRetryRollback,
  withRun,
} from './launchRecord';

const empty = parseLaunchRecord(null);

test('unreadable records count as none', () => {
  for (const text of ['', 'no json', '[1]', '{"bundles":null,"order":3}']) {
    expect(parseLaunchRecord(text)).toEqual(empty);
  }
});

test('the seventh bundle drops the first with all that was known of it', () => {
  let record: LaunchRecord = { ...withRun(empty, 'b1', 'headless'), retried: ['b1'] };
  for (const id of ['b2', 'b3', 'b4', 'b5', 'b6']) record = withRun(record, id, 'fg', 812.6);
  record = withRun(record, 'b1', 'fg', -5);
  expect(record.order[0]).toBe('b1');
  expect(record.bundles.b1).toEqual({ fg: 1, headless: 1, firstCommitMs: 0 });
  record = withRun(record, 'b7', 'fg');
  expect(record.order).toEqual(['b2', 'b3', 'b4', 'b5', 'b6', 'b7']);
  expect([record.bundles.b1, record.retried]).toEqual([undefined, []]);
});

test('only a bundle that never showed a screen gets one more chance', () => {
  const headless = withRun(empty, 'x', 'headless');
  expect(classifyRollback(headless, 'x')).toBe('headless_start');
  expect(shouldRetryRollback(headless, 'x', [])).toBe(true);
  expect(shouldRetryRollback({ ...headless, retried: ['x'] }, 'x', [])).toBe(false);
  expect(shouldRetryRollback(withRun(headless, 'y', 'fg'), 'x', ['x', 'y'])).toBe(false);
  expect(shouldRetryRollback(empty, 'x', [])).toBe(false);
});
