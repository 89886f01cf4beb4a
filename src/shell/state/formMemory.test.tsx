import { act, renderHook } from '@testing-library/react-native';
import { forgetKeptForms, useKeptForm } from './formMemory';

const open = async () => (await renderHook(() => useKeptForm('profile', { bio: '' }))).result;

test('a form outlives its screen until it is saved or its person signs out', async () => {
  const first = await renderHook(() => useKeptForm('profile', { bio: '' }));
  await act(() => first.result.current[1]({ bio: 'مصممة' }));
  await first.unmount();

  const again = await open();
  expect(again.current[0]).toEqual({ bio: 'مصممة' });
  await act(() => again.current[2]());
  expect((await open()).current[0]).toEqual({ bio: '' });

  await act(() => again.current[1](({ bio }) => ({ bio: `${bio} شعارات` })));
  expect((await open()).current[0]).toEqual({ bio: 'مصممة شعارات' });
  forgetKeptForms();
  expect((await open()).current[0]).toEqual({ bio: '' });
});
