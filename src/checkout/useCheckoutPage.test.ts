import { act, renderHook } from '@testing-library/react-native';
import { useNavStore } from '@/core/navigation';
import { openTab } from '@/core/openScreen';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import * as alerts from '@/device/alerts';
import { isSurelyUnpaid } from './askIfPaid';
import { openGatewayCheckout } from './gatewayCheckout';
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

  // The second message of a conversation leads to what is open already.
  const openThread = () =>
    act(() => useNavStore.getState().pushScreen('inbox', { kind: 'thread', conversationId: 'c1' }));
  await openThread();
  await act(() => result.current.stay());
  await openThread();
  expect(result.current.page.leaving).toBe(true);

  // A link to the list itself takes away what lay on it.
  await act(() => result.current.stay());
  await act(() => openTab('inbox'));
  expect(result.current.page.leaving).toBe(true);
});

test.each([
  [19, 'nobody has seen it', ''],
  [21, 'it lay open, and may have been paid on', ''],
  [1, 'it led into another app, and may be paid there', 'bankapp://pay'],
])('a page that is left after %d seconds of loading: %s', async (seconds, _why, app) => {
  const url = 'https://pay.example';
  const paidId = `tip/${seconds}`;
  useAuthStore.setState({ user: { id: 'me' } as User });
  await openGatewayCheckout({ paidId }, async () => ({ url: url as never }));
  jest.useFakeTimers();
  const { result } = await renderHook(() => useCheckoutPage(url, { current: null }));
  // However long it took before it was tried again.
  await act(() => jest.advanceTimersByTime(19_000));
  await act(() => result.current.webEvents.onFailed());
  await act(() => result.current.tryAgain());
  await act(() => jest.advanceTimersByTime(seconds * 1000));
  expect(result.current.page.slow).toBe(seconds > 20);
  jest.useRealTimers();
  if (app) result.current.webEvents.decide({ url: app });
  await act(() => result.current.askToLeave());
  const asked = jest.spyOn(alerts, 'alert').mockImplementation(({ onDismiss }) => onDismiss?.());
  const isForgotten = seconds < 20 && !app;
  expect(await isSurelyUnpaid({ paidId })).toBe(isForgotten);
  expect(asked).toHaveBeenCalledTimes(isForgotten ? 0 : 1);
  asked.mockRestore();
});

test('a page that calls off its way to another site keeps its own name above it', async () => {
  const { result } = await renderHook(() =>
    useCheckoutPage('https://pay.example', { current: null }),
  );
  await act(() => result.current.webEvents.onShown('https://imitation.example/card'));
  await act(() =>
    result.current.webEvents.onAddress({ url: 'https://pay.example/', canGoBack: true }),
  );
  expect(result.current.page.host).toBe('imitation.example');
});
