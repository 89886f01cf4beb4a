import { act, render, screen } from '@testing-library/react-native';
import { jobsApi } from '@/core/api/jobsApi';
import { usersApi } from '@/core/api/usersApi';
import type { FreelancerProfile } from '@/core/records/account';
import { ServiceSuggestDropdown } from './SearchSuggestions';

const zahra = { id: '1', username: 'zahra', first_name: 'Zahra' } as FreelancerProfile;
const nothing = () => {};

function dropdown(query: string, state: { loading?: boolean; failed?: boolean } = {}) {
  return (
    <ServiceSuggestDropdown
      query={query}
      categories={[]}
      services={[]}
      loading={false}
      {...state}
      onSelectCategory={nothing}
      onSelectService={nothing}
      onOpenRoute={nothing}
      onBack={nothing}
    />
  );
}

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const noMatches = () => screen.queryByText(/^No matches/)?.props.children.join('') ?? null;

let suggestSellers: jest.SpyInstance;

beforeEach(() => {
  jest.useFakeTimers();
  suggestSellers = jest.spyOn(usersApi, 'suggestSellers').mockResolvedValue([]);
  jest.spyOn(jobsApi, 'suggestProjects').mockResolvedValue([]);
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('"No matches" waits for every answer, and a failed call never says it', async () => {
  await render(dropdown('logo', { loading: true }));
  expect(noMatches()).toBeNull();
  await pass(300);
  expect(noMatches()).toBeNull();
  await screen.rerender(dropdown('logo'));
  expect(noMatches()).toBe('No matches for "logo"');

  await screen.rerender(dropdown('logos'));
  expect(noMatches()).toBeNull();
  suggestSellers.mockRejectedValue(new Error('offline'));
  await pass(300);
  expect(noMatches()).toBeNull();
});

test('sellers are asked for once typing pauses, and only the newest answer counts', async () => {
  let answerFirst: (sellers: FreelancerProfile[]) => void = nothing;
  suggestSellers.mockImplementationOnce(() => new Promise((resolve) => (answerFirst = resolve)));
  await render(dropdown('z'));
  await screen.rerender(dropdown('za'));
  await pass(200);
  await screen.rerender(dropdown('zah'));
  await pass(300);
  suggestSellers.mockResolvedValue([zahra]);
  await screen.rerender(dropdown('zahr '));
  await pass(300);
  await act(async () => answerFirst([{ ...zahra, id: '2', first_name: 'Late' }]));
  expect(suggestSellers.mock.calls).toEqual([['zah'], ['zahr']]);
  expect(screen.getByRole('button', { name: 'Seller: Zahra' })).toBeTruthy();
  expect(screen.queryByText('Late')).toBeNull();
});
