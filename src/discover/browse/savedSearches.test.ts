import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import type { NoteTry } from '@/core/reads/sendOnce';
import { savedSearchesApi, useSavedSearchList } from './savedSearches';

const sandbox = testSandbox();

const SEARCH = {
  search_type: 'service',
  query: 'logo',
  filters: { sort_by: 'newest' },
  name: null,
} as const;
const firstTry: NoteTry = (now) => ({ before: now });

test.each([
  ['the list is known', true],
  ['the list did not come', false],
])(
  'a search that the server refuses is not taken for the paused one like it, when %s',
  async (_case, isKnown) => {
    await sandbox.reset();
    await sandbox.signIn('seller@nuvel.test');
    for (const old of await savedSearchesApi.list()) await savedSearchesApi.remove(old.id);
    const { id } = await savedSearchesApi.create(SEARCH);
    await savedSearchesApi.update(id, { is_active: false });
    for (const query of ['A', 'B', 'C', 'D']) await savedSearchesApi.create({ ...SEARCH, query });

    const times = isKnown ? 0 : 2;
    await sandbox.control('answer', { method: 'GET', path: '/saved*', status: 503, times });
    const { result, unmount } = await renderHook(useSavedSearchList);
    await act(() => until(() => !!(isKnown ? result.current.value : result.current.error)));
    await act(() => expect(result.current.create(SEARCH, firstTry)).rejects.toThrow('409'));
    await unmount();
  },
);

test.each([
  ['again', { name: null }, 1],
  ['with its filters in another order', { filters: { max_price: 9, sort_by: 'newest' } }, 1],
  ['under a name of its own', { name: 'Cheap logos' }, 2],
  ['for another price', { filters: { sort_by: 'newest', max_price: 8 } }, 2],
])('a search that is saved %s', async (_case, changes, count) => {
  await sandbox.reset();
  await sandbox.signIn('buyer@nuvel.test');
  for (const old of await savedSearchesApi.list()) await savedSearchesApi.remove(old.id);
  const saved = { ...SEARCH, filters: { sort_by: 'newest', max_price: 9 } };
  await savedSearchesApi.create(saved);
  const { result, unmount } = await renderHook(useSavedSearchList);
  await act(() => result.current.create({ ...saved, ...changes }, firstTry));
  expect(await savedSearchesApi.list()).toHaveLength(count);
  await unmount();
});
