import { renderHook } from '@testing-library/react-native';
import { useWsEvent } from './useWsEvent';
import { type WsFrame, wsClient } from './wsClient';

test('a screen hears the events of its type that say something, while it is shown', async () => {
  let deliver: (frame: WsFrame) => void = () => {};
  const stop = jest.fn();
  jest.spyOn(wsClient, 'subscribe').mockImplementation((listener) => {
    deliver = listener;
    return stop;
  });
  const heard = jest.fn();
  const { unmount } = await renderHook(() => useWsEvent('message', heard));
  for (const data of [undefined, null, {}, '', { id: 1 }]) deliver({ type: 'message', data });
  deliver({ type: 'notification', data: { id: 2 } });
  expect(heard.mock.calls).toEqual([[{ id: 1 }]]);
  await unmount();
  expect(stop).toHaveBeenCalled();
});
