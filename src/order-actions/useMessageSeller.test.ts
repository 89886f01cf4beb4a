import { act, renderHook } from '@testing-library/react-native';
import { messagesApi } from '@/core/api/messagesApi';
import { useNavStore } from '@/core/navigation';
import { useMessageSeller } from './useMessageSeller';

const ORDER = { kind: 'order_detail', id: 'o' } as const;
const THREAD = { kind: 'thread', conversationId: 'c' } as const;

test.each([
  ['who waits is led to the chat', () => {}, [ORDER, THREAD]],
  ['who has gone back stays there', () => useNavStore.getState().popScreen('home'), []],
  [
    'who is on another tab finds the order',
    () => useNavStore.getState().setActiveTab('inbox'),
    [ORDER],
  ],
])('%s', async (_what, goElsewhere, stack) => {
  useNavStore.getState().resetAll();
  useNavStore.getState().pushScreen('home', ORDER);
  let find = (_id: string) => {};
  const looking = new Promise<string>((resolve) => {
    find = resolve;
  });
  jest.spyOn(messagesApi, 'lookupOrderConversation').mockReturnValue(looking);
  const closeSheet = jest.fn();
  const { result } = await renderHook(() => useMessageSeller('o', closeSheet));

  const pressed = result.current();
  expect(closeSheet).toHaveBeenCalled();
  goElsewhere();
  find('c');
  await act(() => pressed);
  expect(useNavStore.getState().stacks.home).toEqual(stack);
});
