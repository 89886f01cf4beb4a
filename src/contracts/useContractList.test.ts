import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { Contract } from '@/core/records/projects';
import { showInLists, useContractList } from './useContractList';

const SELLER = 'seller@nuvel.test';

const sandbox = testSandbox();
afterEach(() => forgetSession());

test('a contract that was cancelled on its page leaves the active ones, on any page', async () => {
  await sandbox.control('set', { path: 'bulk/contracts', patch: { count: 60 } });
  await sandbox.signIn(SELLER);
  const { result } = await renderHook(() => useContractList('active'));
  const rows = () => result.current.rows;
  await act(() => until(() => rows().length === 20));
  await act(async () => result.current.loadMore());
  await act(() => until(() => rows().length > 20));

  const { id } = rows().findLast(({ title }) => /^Banners/.test(title))!;
  expect(rows().findIndex((one) => one.id === id)).toBeGreaterThan(20);
  const cancelled = await sandbox.control<Contract>('act', {
    email: SELLER,
    method: 'POST',
    path: `/contracts/${id}/cancel`,
    body: { reason: 'We agreed to stop here' },
  });
  await act(async () => showInLists(cancelled));
  expect(rows().some((one) => one.id === id)).toBe(false);
});
