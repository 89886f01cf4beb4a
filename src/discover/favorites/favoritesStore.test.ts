import { act, renderHook } from '@testing-library/react-native';
import { api } from '@/core/api/client';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import { useServerRead } from '@/core/reads/serverRead';
import { idFor } from '../../../sandbox/world';
import {
  favoritesKey,
  favoritesReading,
  removeFavorite,
  toggleFavorite,
  useFavoritesStore,
} from './favoritesStore';

const SAVED = idFor('services/restaurant-menu-design');
const SAVED_AS = idFor('favorites/sara_jubouri/restaurant-menu-design');
const OTHER = idFor('services/old-photo-restoration');

const LATE_MS = 150;

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  endSession();
  await sandbox.signIn('buyer@nuvel.test');
});

function endSession() {
  forgetSession();
  store().clear();
}

const store = () => useFavoritesStore.getState();
const heart = (id: string) => store().service.byTargetId.get(id);
const answer = (plan: object) => sandbox.control('answer', { times: 1, ...plan });
const outcome = (work: Promise<unknown>) =>
  work.then(
    () => 'done',
    () => 'failed',
  );

it('reads the saved services once, and again only after a failure', async () => {
  await answer({ method: 'GET', path: '/favorites', status: 400 });
  await store().loadIndex('service');
  expect(store().service).toMatchObject({ loaded: false, loading: false });
  await Promise.all([store().loadIndex('service'), store().loadIndex('service')]);
  await store().loadIndex('service');
  expect(heart(SAVED)).toBe(SAVED_AS);
  expect(await sandbox.calls('GET /favorites')).toHaveLength(2);
});

it.each([
  ['adds', OTHER, {}, 'done', true],
  ['takes an add back that failed', OTHER, { method: 'POST', status: 500 }, 'failed', false],
  ['takes an add back that got no answer', OTHER, { method: 'POST', drop: true }, 'failed', false],
  ['adds with its answer lost', OTHER, { method: 'POST', after: true, drop: true }, 'done', true],
  ['removes', SAVED, {}, 'done', false],
  ['fills again when a removal failed', SAVED, { method: 'DELETE', status: 503 }, 'failed', true],
  [
    'removes with its answer lost',
    SAVED,
    { method: 'DELETE', after: true, drop: true },
    'done',
    false,
  ],
  ['counts as removed what is gone', SAVED, { method: 'DELETE', status: 404 }, 'done', false],
])('a press %s', async (_does, target, plan, ends, filled) => {
  await store().loadIndex('service');
  const before = heart(target);
  if ('method' in plan) await answer({ path: '/favorites*', ...plan });

  const press = toggleFavorite('service', target);
  expect(heart(target) === undefined).toBe(before !== undefined);
  expect(await outcome(press)).toBe(ends);
  expect(heart(target) !== undefined).toBe(filled);

  // Whatever happened, the next press finds a heart that can be moved.
  await toggleFavorite('service', target);
  expect(heart(target) !== undefined).toBe(!filled);
});

it('fills late when the line died after the server had saved it', async () => {
  await store().loadIndex('service');
  await answer({ method: 'POST', path: '/favorites', after: true, drop: true });
  await sandbox.control('answer', { method: 'GET', path: '/favorites', status: 400 });
  expect(await outcome(toggleFavorite('service', OTHER))).toBe('failed');
  expect(heart(OTHER)).toBeUndefined();
  await sandbox.control('answer', { method: 'GET', path: '/favorites', times: 0 });
  await until(() => heart(OTHER) !== undefined);
});

it('makes one change at a time of a heart that stands on two screens', async () => {
  await Promise.all([toggleFavorite('service', OTHER), toggleFavorite('service', OTHER)]);
  const filledAs = heart(OTHER);
  await Promise.all([toggleFavorite('service', OTHER), toggleFavorite('service', OTHER)]);
  expect(heart(OTHER)).toBeUndefined();
  const calls = await sandbox.calls();
  expect(calls.map(({ method, path }) => `${method} ${path}`).slice(-2)).toEqual([
    'POST /favorites',
    `DELETE /favorites/${filledAs}`,
  ]);
});

it('takes a thing out of the list that another screen shows, and puts it back when that failed', async () => {
  const { result } = await renderHook(() =>
    useServerRead(favoritesKey('service'), favoritesReading('service')),
  );
  const isListed = () => result.current.value?.some(({ target_id }) => target_id === SAVED);
  await act(() => until(() => isListed() === true));
  await store().loadIndex('service');
  await answer({ method: 'DELETE', path: '/favorites*', status: 400, delay_ms: LATE_MS });
  const refused = outcome(toggleFavorite('service', SAVED));
  await act(() => until(() => isListed() === false));
  expect(await act(() => refused)).toBe('failed');
  expect(isListed()).toBe(true);
  await act(() => toggleFavorite('service', SAVED));
  expect(isListed()).toBe(false);
});

it('keeps what was pressed while the list was on its way', async () => {
  // The removal is on its way before the list is asked for, and still when that has come.
  await answer({ method: 'DELETE', path: '/favorites/*', delay_ms: 3 * LATE_MS });
  await answer({ method: 'GET', path: '/favorites', after: true, delay_ms: LATE_MS });
  const removal = removeFavorite('service', SAVED, SAVED_AS);
  const load = store().loadIndex('service');
  await until(async () => (await sandbox.calls('GET /favorites')).length > 0);
  await toggleFavorite('service', OTHER);
  const added = heart(OTHER);

  await load;
  expect(store().service.loaded).toBe(true);
  expect([heart(SAVED), heart(OTHER)]).toEqual([undefined, added]);
  await removal;
  expect(heart(SAVED)).toBeUndefined();
});

it.each([
  ['list', 'GET', () => store().loadIndex('service')],
  ['added heart', 'POST', () => toggleFavorite('service', OTHER)],
  ['failed removal', 'DELETE', () => removeFavorite('service', SAVED, SAVED_AS)],
] as const)('drops the %s of somebody who has signed out', async (_what, method, begin) => {
  const status = method === 'DELETE' ? 500 : undefined;
  await answer({ method, path: '/favorites*', after: true, delay_ms: LATE_MS, status });
  const [failed, answered] = [jest.fn(), jest.fn()];
  const watch = api.interceptors.response.use(
    (response) => {
      answered();
      return response;
    },
    async (failure) => {
      answered();
      throw failure;
    },
  );
  begin().catch(failed);
  endSession();
  await until(() => answered.mock.calls.length > 0);
  api.interceptors.response.eject(watch);
  expect(failed).not.toHaveBeenCalled();
  expect(store().service).toEqual({ byTargetId: new Map(), loaded: false, loading: false });
});
