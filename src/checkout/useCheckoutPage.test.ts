import { act, renderHook } from '@testing-library/react-native';
import { useNavStore } from '@/core/navigation';
import { forgetSession } from '@/core/personalMemory';
import { useCheckoutPage } from './useCheckoutPage';

test('a payment page asks to be left for what was opened, not for the end of the session', async () => {
  useNavStore.getState().setActiveTab('orders');
  const { result } = await renderHook(() =>
    useCheckoutPage('https://pay.example', { current: null }),
  );
  await act(() => forgetSession());
  expect(useNavStore.getState().activeTab).toBe('home');
  expect(result.current.page.leaving).toBe(false);
  await act(() => useNavStore.getState().setActiveTab('inbox'));
  expect(result.current.page.leaving).toBe(true);
});
