import { findContractConversation } from './contractConversation';

const failure = (status?: number) =>
  Object.assign(new Error(), {
    isAxiosError: true,
    ...(status && { response: { status, headers: {} } }),
  });

type Page = { conversations: object[]; total_pages?: number };

/** The lookup's answer, then the pages of the list. */
const server = (
  lookup: string | null | Error,
  pages: (page: number) => Page = () => ({ conversations: [] }),
) => ({
  lookupContractConversation: jest.fn(async () => {
    if (lookup instanceof Error) throw lookup;
    return lookup;
  }),
  listConversations: jest.fn(async ({ page = 1 }) => pages(page)),
});

const find = (api: ReturnType<typeof server>) => findContractConversation('c', api as never);

it('takes the answer of the lookup, also when there is none', async () => {
  expect(await find(server('t'))).toBe('t');
  const none = server(null);
  expect(await find(none)).toBeNull();
  expect(none.listConversations).not.toHaveBeenCalled();
});

it.each([404, 405, 422])('searches the list where the lookup is missing: %i', async (status) => {
  const api = server(failure(status), (page) => ({
    conversations:
      page === 3 ? [{ id: 't', contract: { id: 'c' } }] : [{ id: 'x', contract_id: 'other' }],
    total_pages: 5,
  }));
  expect(await find(api)).toBe('t');
  expect(api.listConversations).toHaveBeenCalledTimes(3);
});

it.each([
  ['the last page', { conversations: [{ id: 'x' }], total_pages: 2 }, 2],
  ['an empty page', { conversations: [] }, 1],
  ['ten pages', { conversations: [{ id: 'x' }] }, 10],
])('gives up after %s', async (_, page, asked) => {
  const api = server(failure(404), () => page);
  expect(await find(api)).toBeNull();
  expect(api.listConversations).toHaveBeenCalledTimes(asked);
});

it.each([500, undefined])('passes other failures on: %s', async (status) => {
  await expect(find(server(failure(status)))).rejects.toThrow();
});
