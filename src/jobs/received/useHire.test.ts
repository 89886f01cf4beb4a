import { act, renderHook } from '@testing-library/react-native';
import { proposalsApi } from '@/core/api/proposalsApi';
import type { Proposal } from '@/core/records/projects';
import { type HireProps, useHire } from './useHire';

const LISTED = {
  id: 'p',
  bid_amount: 50_000,
  cover_letter: 'Dear buyer',
  updated_at: '2027-01-01T10:00:00Z',
  job: { id: 'j', title: 'A logo' },
} as Proposal;

const pay = {
  ready: true,
  method: 'qi_card',
  goToPage: async (_purchase: unknown, ask: () => Promise<unknown>) => {
    await ask();
    return true;
  },
} as unknown as HireProps['pay'];

test.each<[string, Partial<Proposal>, object]>([
  [
    'its buyer has only read it since',
    { attachments: [], updated_at: '2027-01-01T10:05:00Z' },
    { expectedAmount: 50_000, expectedUpdatedAt: '2027-01-01T10:05:00Z' },
  ],
  [
    'its seller has changed the price since',
    { bid_amount: 60_000, updated_at: '2027-01-01T10:05:00Z' },
    { expectedAmount: 50_000, expectedUpdatedAt: '2027-01-01T10:00:00Z' },
  ],
])('a hire names the offer that the buyer saw, where %s', async (_what, news, expected) => {
  const now = { ...LISTED, ...news };
  jest.spyOn(proposalsApi, 'getById').mockResolvedValue(now);
  const hire = jest.spyOn(proposalsApi, 'hire').mockResolvedValue({} as never);
  const props = { pay, wallet: { ask: false } as HireProps['wallet'], onInitiated() {} };
  const sheet = await renderHook((proposal: Proposal) => useHire({ ...props, proposal }), {
    initialProps: LISTED,
  });
  await sheet.rerender(now);
  await act(() => sheet.result.current.hire());
  expect(hire).toHaveBeenLastCalledWith('p', { provider: 'qi_card', ...expected });
});
