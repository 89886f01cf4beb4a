import { compareVersions, updateState } from './appRelease';
import type { PlayUpdateInfo } from './playUpdate';
import { bannerButtonAction, decideUpdateAction } from './updateRules';

test.each([
  ['1.7.0', '1.7', 0],
  ['1.7.0', '1.10.0', -1],
  ['2', '1.99.99', 1],
  [' 1.8 ', '1.8.0', 0],
  ['1.7.0-beta', '1.7.0', 0],
])('%s against %s', (a, b, order) => {
  expect(compareVersions(a, b)).toBe(order);
});

test('a version below the oldest supported one must update', () => {
  const store_url = 'https://store.example';
  expect(updateState({ store_url, min_supported: '1.8.0' }, '1.7.0')).toBe('required');
  expect(updateState({ store_url, latest: '1.7.1', min_supported: '1.6.0' }, '1.7.0')).toBe(
    'available',
  );
  expect(updateState({ store_url, latest: '1.7.0' }, '1.7.0')).toBe('none');
});

const offered: PlayUpdateInfo = {
  installer: 'com.android.vending',
  availability: 'available',
  installStatus: 'unknown',
  immediateAllowed: true,
  flexibleAllowed: true,
};

test.each([
  ['another installer', { installer: 'other' }, 'required', false, 'banner', 'store'],
  [
    'already downloaded',
    { installStatus: 'downloaded' },
    'none',
    true,
    'restart_ready',
    'flexible',
  ],
  ['interrupted', { availability: 'in_progress' }, 'required', true, 'resume_immediate', 'store'],
  ['asked before', {}, 'required', true, 'banner', 'immediate'],
  ['required', {}, 'required', false, 'immediate', 'immediate'],
  [
    'required, no full screen',
    { immediateAllowed: false },
    'required',
    false,
    'flexible',
    'flexible',
  ],
  ['optional', {}, 'available', false, 'flexible', 'flexible'],
  ['offered for 6 days', { stalenessDays: 6 }, 'none', false, 'banner', 'flexible'],
  ['offered for 7 days', { stalenessDays: 7 }, 'none', false, 'flexible', 'flexible'],
] as const)('%s', (_case, change, server, promptedThisSession, byItself, onButton) => {
  const play = { ...offered, ...change };
  expect(decideUpdateAction({ server, play, promptedThisSession })).toBe(byItself);
  expect(bannerButtonAction(server, play)).toBe(onButton);
});
