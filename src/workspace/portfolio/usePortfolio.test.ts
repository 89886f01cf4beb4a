import { act, renderHook } from '@testing-library/react-native';
import { portfolioApi } from '@/core/api/portfolioApi';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { draftFields, EMPTY_PORTFOLIO_DRAFT } from './portfolioDraft';
import type { FirstTry } from './portfolioWrites';
import { usePortfolio } from './usePortfolio';

const USERNAME = 'ali_saadi';

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn('seller@nuvel.test');
  useAuthStore.setState({ user: { id: 'ali', username: USERNAME } as User });
});
afterEach(() => forgetSession());

const onServer = () => act(() => portfolioApi.listByUsername(USERNAME));
/** The server does its work, and nobody hears of it; nor can the list be read then. */
async function loseLine(method: string): Promise<void> {
  await sandbox.control('answer', {
    method,
    path: '/portfolio*',
    drop: true,
    after: true,
    times: 1,
  });
  await sandbox.control('answer', { method: 'GET', path: '/portfolio/*', drop: true });
}
const lineIsBack = () =>
  act(() => sandbox.control('answer', { method: 'GET', path: '/portfolio/*', times: 0 }));

async function openScreen() {
  const { result } = await renderHook(() => usePortfolio());
  await act(() => until(() => result.current.items.length > 0));
  return {
    shown: () => result.current,
    /** Whether the server's work is known to be done. */
    try: async (work: (writes: typeof result.current.writes) => Promise<void>) => {
      let outcome = 'done';
      await act(() =>
        work(result.current.writes).catch(() => {
          outcome = 'failed';
        }),
      );
      return outcome;
    },
  };
}

test('an item whose adding nobody answered is added once, with what was typed since', async () => {
  const screen = await openScreen();
  const typed = { ...EMPTY_PORTFOLIO_DRAFT, titleAr: 'تطبيق', titleEn: 'An app' };
  let first: FirstTry | null = null;
  const add = (fields: typeof typed) =>
    screen.try((writes) =>
      writes.add(draftFields(fields), first, (noted) => {
        first = noted;
      }),
    );
  await loseLine('POST');
  expect(await add(typed)).toBe('failed');
  expect(await add(typed)).toBe('failed');
  await lineIsBack();
  expect(await add({ ...typed, descEn: 'For clinics' })).toBe('done');
  const added = (await onServer()).filter(({ title_en }) => title_en === 'An app');
  expect(added).toEqual([expect.objectContaining({ description_en: 'For clinics' })]);
});

test('after a removal that nobody answered the next press does not hit the neighbour', async () => {
  const screen = await openScreen();
  const item = screen.shown().items[0]!;
  const [first, ...others] = item.images;
  const remove = () => screen.try((writes) => writes.removePicture(item, first!));
  await loseLine('DELETE');
  expect([await remove(), await remove()]).toEqual(['failed', 'failed']);
  await lineIsBack();
  expect(await remove()).toBe('done');
  expect((await onServer())[0]?.images).toEqual(others);
});

test('a refused move goes back, and one that got through unheard is not made twice', async () => {
  const screen = await openScreen();
  const ids = () => screen.shown().items.map(({ id }) => id);
  const [a, b, c] = screen.shown().items;
  const moveDown = () => screen.try((writes) => writes.move(a!, 1));
  await sandbox.control('answer', {
    method: 'PUT',
    path: '/portfolio/reorder',
    status: 422,
    times: 1,
  });
  expect(await moveDown()).toBe('failed');
  expect(ids()).toEqual([a!.id, b!.id, c!.id]);

  await loseLine('PUT');
  expect(await moveDown()).toBe('failed');
  await lineIsBack();
  expect(await moveDown()).toBe('done');
  expect((await onServer()).map(({ id }) => id)).toEqual([b!.id, a!.id, c!.id]);
});
