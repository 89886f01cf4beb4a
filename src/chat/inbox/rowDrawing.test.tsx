import { act, render, screen } from '@testing-library/react-native';
import { authApi } from '@/core/api/authApi';
import { messagesApi } from '@/core/api/messagesApi';
import { startTestSandbox, type TestSandbox, until } from '@/core/api/testSandbox';
import { closeWs, getWsState, openWs } from '@/core/live/wsClient';
import { forgetSession } from '@/core/personalMemory';
import type { Conversation } from '@/core/records/messages';
import { useAuthStore } from '@/core/session/authStore';
import { ConversationListScreen } from './ConversationListScreen';

jest.mock('@/core/api/bootWindow', () => ({ deferMsFor: () => 0 }));

const mockDrawn: string[] = [];
jest.mock('./ConversationRow', () => {
  const real = jest.requireActual('./ConversationRow');
  return {
    ...real,
    ConversationRow(props: { conversation: Conversation }) {
      mockDrawn.push(props.conversation.id);
      return real.ConversationRow(props);
    },
  };
});

let sandbox: TestSandbox;
beforeAll(async () => {
  sandbox = await startTestSandbox();
  await sandbox.signIn('buyer@nuvel.test');
  useAuthStore.setState({ user: (await authApi.getMe()).data });
  void openWs();
  await until(() => getWsState() === 'open');
});
afterAll(async () => {
  closeWs();
  await act(() => forgetSession());
  await sandbox.close();
});

const untilDrawn = (holds: () => boolean) =>
  until(async () => {
    await act(() => new Promise((done) => setTimeout(done, 100)));
    return holds();
  });

test('a message that comes in draws its own row anew, and no other', async () => {
  const { conversations } = await messagesApi.listConversations({ page_size: 100 });
  const { id } = conversations.find(({ other_user }) => other_user?.username === 'ali_saadi')!;
  await render(<ConversationListScreen />);
  await untilDrawn(() => screen.queryAllByLabelText(/online/).length > 0);

  mockDrawn.length = 0;
  const path = `/messages/conversations/${id}`;
  const news = { email: 'seller@nuvel.test', method: 'POST', path, body: { content: 'News' } };
  await act(() => sandbox.control('act', news));
  await untilDrawn(() => screen.queryByText('News') !== null);
  expect([...new Set(mockDrawn)]).toEqual([id]);
});
