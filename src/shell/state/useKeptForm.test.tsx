import { act, renderHook } from '@testing-library/react-native';
import { forgetUnsentWork } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { TabVisibleContext } from '@/core/tabPlace';
import { giveBackForms, takeForms } from '@/ui/language/resumedInput';
import { useKeptForm } from './useKeptForm';

const EMPTY = { bio: '', city: '' };
const open = () => renderHook(() => useKeptForm('profile', EMPTY));
const holds = (id: string | null) => useAuthStore.setState({ user: id ? ({ id } as User) : null });

beforeEach(async () => {
  await forgetUnsentWork();
  holds('zainab');
});

test('typed text outlives its screen until it is sent or its person is gone', async () => {
  const first = await open();
  await act(() => first.result.current.change({ bio: 'مصممة' }));
  await first.unmount();

  const second = await open();
  expect(second.result.current).toMatchObject({ form: { bio: 'مصممة', city: '' }, dirty: true });
  await second.unmount();
  // Sent by a screen that has closed meanwhile.
  await act(() => second.result.current.discard());

  const third = await open();
  expect(third.result.current).toMatchObject({ form: EMPTY, dirty: false });
  await act(() => third.result.current.change({ bio: 'مصممة شعارات' }));
  await third.unmount();
  await forgetUnsentWork();
  expect((await open()).result.current.form).toEqual(EMPTY);
});

test("the server's values fill what nobody has typed, and are never kept as typed", async () => {
  const first = await open();
  await act(() => first.result.current.fill({ bio: 'old', city: 'Basra' }));
  expect(first.result.current.dirty).toBe(false);
  await act(() => first.result.current.change({ bio: 'typed' }));
  // A quiet refresh while the person writes.
  await act(() => first.result.current.fill({ bio: 'newer', city: 'Erbil' }));
  expect(first.result.current).toMatchObject({
    form: { bio: 'typed', city: 'Erbil' },
    dirty: true,
  });
  await act(() => first.result.current.change({ bio: 'newer' }));
  expect(first.result.current.dirty).toBe(false);
});

test("what was typed while the form was on its way stays, and all else is the server's", async () => {
  const { result } = await open();
  await act(() => result.current.change({ bio: 'sent', city: 'Basra' }));
  const sent = result.current.form;
  await act(() => result.current.change({ city: 'Erbil' }));
  await act(() => result.current.settle(sent));
  await act(() => result.current.fill({ bio: 'tidied', city: 'Basra' }));
  expect(result.current.form).toEqual({ bio: 'tidied', city: 'Erbil' });
});

test.each([
  ['is kept over the text that it was typed over', 'server', 'typed'],
  ['gives way to a newer one', 'newer', 'newer'],
])('text from an earlier visit %s', async (_what, onReturn, shown) => {
  const first = await open();
  await act(() => first.result.current.fill({ bio: 'server' }));
  await act(() => first.result.current.change({ bio: 'typed' }));
  await first.unmount();
  const { result } = await open();
  await act(() => result.current.fill({ bio: onReturn }));
  expect(result.current.form.bio).toBe(shown);
});

test('a form that waited below is as another screen of it has left it', async () => {
  let visible = true;
  const below = await renderHook(() => useKeptForm('profile', EMPTY), {
    wrapper: ({ children }) => <TabVisibleContext value={visible}>{children}</TabVisibleContext>,
  });
  await act(() => below.result.current.change({ bio: 'typed', city: 'Basra' }));
  visible = false;
  await below.rerender(undefined);
  const above = await open();
  await act(() => above.result.current.settle({ bio: 'typed' }));
  await above.unmount();
  visible = true;
  await below.rerender(undefined);
  expect(below.result.current.form).toEqual({ bio: '', city: 'Basra' });
});

test('one screen that turns to another thing shows that one', async () => {
  const { result, rerender } = await renderHook(
    ({ id }: { id: string }) => useKeptForm(`message:${id}`, { text: '' }),
    { initialProps: { id: 'a' } },
  );
  await act(() => result.current.change({ text: 'for a' }));
  await rerender({ id: 'b' });
  expect(result.current.form.text).toBe('');
  await rerender({ id: 'a' });
  expect(result.current.form.text).toBe('for a');
});

test('what somebody typed whose session died is there for them, and for nobody else', async () => {
  const theirs = await open();
  await act(() => theirs.result.current.change({ bio: 'مصممة' }));
  await theirs.unmount();
  holds(null);
  // An answer to what they sent comes after their session.
  await act(() => theirs.result.current.change({ city: 'Basra' }));
  const guest = await open();
  expect(guest.result.current.form).toEqual(EMPTY);
  await guest.unmount();
  holds('zainab');
  expect((await open()).result.current.form).toEqual({ bio: 'مصممة', city: 'Basra' });
});

test.each([
  ['is theirs once they sign in', false, 'مصممة'],
  ['goes with them, although they never saw it again', true, ''],
])('what a guest typed %s', async (_what, leaves, shown) => {
  holds(null);
  const asGuest = await open();
  await act(() => asGuest.result.current.change({ bio: 'مصممة' }));
  await asGuest.unmount();
  holds('zainab');
  if (leaves) {
    holds(null);
    await forgetUnsentWork();
  }
  expect((await open()).result.current.form.bio).toBe(shown);
});

test('typed text goes along when the app restarts in another language, payout details don’t', async () => {
  const type = async (key: string, typed: object) => {
    const { result, unmount } = await renderHook(() => useKeptForm<object>(key, {}));
    await act(() => result.current.change(typed));
    await unmount();
  };
  await type('profile', { bio: 'مصممة' });
  await type('payout:zaincash', { number: '07701234567' });
  await type('refund:f1', { number: '07701234567' });
  const stored = JSON.stringify(takeForms());
  expect(stored).not.toContain('07701234567');

  await forgetUnsentWork();
  giveBackForms(JSON.parse(stored));
  expect((await open()).result.current.form.bio).toBe('مصممة');
  holds('ali');
  expect((await open()).result.current.form).toEqual(EMPTY);
});
