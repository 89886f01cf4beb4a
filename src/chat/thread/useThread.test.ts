import { act, renderHook } from '@testing-library/react-native';
import { authApi } from '@/core/api/authApi';
import { messagesApi } from '@/core/api/messagesApi';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox, until } from '@/core/api/testSandbox';
import { closeWs, getWsState, openWs } from '@/core/live/wsClient';
import { forgetSession } from '@/core/personalMemory';
import type { Conversation } from '@/core/records/messages';
import { useAuthStore } from '@/core/session/authStore';
import { saveChatDraft } from '../composer/chatDrafts';
import { useThread } from './useThread';
import { THREAD_FIRST_PAGE_SIZE } from './useThreadHistory';

// The first seconds of a run belong to other calls; here nobody competes for them.
jest.mock('@/core/api/bootWindow', () => ({ deferMsFor: () => 0 }));

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

const sandbox = testSandbox();
let chat: Conversation;
let path: string;
beforeEach(async () => {
  await sandbox.reset();
  await signIn(BUYER);
  void openWs();
  await until(() => getWsState() === 'open');
  const { conversations } = await messagesApi.listConversations({ page_size: 100 });
  chat = conversations.find(
    ({ order, other_user }) =>
      order?.status === 'in_progress' && other_user?.username === 'ali_saadi',
  )!;
  path = `/messages/conversations/${chat.id}`;
});
afterEach(async () => {
  closeWs();
  await act(() => forgetSession());
});

async function signIn(email: string) {
  await sandbox.signIn(email);
  useAuthStore.setState({ user: (await authApi.getMe()).data });
}

async function open() {
  const banners = new Set<string | null>();
  const { result, unmount } = await renderHook(() => {
    const thread = useThread(chat.id);
    banners.add(thread.rules.banner);
    return thread;
  });
  const thread = () => result.current;
  return {
    thread,
    banners,
    close: unmount,
    says: () => thread().rows.map(({ content }) => content),
    until: (holds: () => boolean) => act(() => until(holds)),
    untilLoaded: () => act(() => until(() => thread().history.rows !== undefined)),
  };
}

const control = (name: string, body: object) => act(() => sandbox.control(name, body));
const loads = () => act(async () => (await sandbox.calls(`GET ${path}`)).length);

test('what is sent before the conversation has come stays in sight until it has', async () => {
  await sandbox.control('answer', { method: 'GET', path, hold: true, times: 1 });
  const chatScreen = await open();
  await act(() => {
    saveChatDraft(chat.id, { text: 'Hello', attachments: [] });
    chatScreen.thread().sends.send();
  });
  await chatScreen.until(() => !chatScreen.thread().sends.submitting);
  expect(chatScreen.says()).toEqual(['Hello']);

  await control('release', {});
  await chatScreen.untilLoaded();
  await chatScreen.until(() => chatScreen.thread().sends.unsent.length === 0);
  expect(chatScreen.says().filter((words) => words === 'Hello')).toHaveLength(1);
});

test('what is new is asked for once, though reading it is news as well', async () => {
  const chatScreen = await open();
  await chatScreen.untilLoaded();
  const before = await loads();
  await control('act', { email: SELLER, method: 'POST', path, body: { content: 'News' } });
  await chatScreen.until(() => chatScreen.says().includes('News'));
  expect((await loads()) - before).toBe(1);
});

test('an open dispute closes the chat, one that ended while nobody looked does not', async () => {
  const left = await open();
  await left.untilLoaded();
  await left.close();
  const dispute = {
    conversation_id: chat.id,
    type: 'order_event',
    event: 'dispute_opened',
    params: {},
  };
  await sandbox.control('event', dispute);
  const back = await open();
  await back.until(() => back.thread().rows.at(-1)?.is_system === true);
  await back.until(() => back.thread().header !== null);
  expect([...back.banners]).toEqual([null]);

  await control('set', { path: `orders/${chat.order?.id}`, patch: { status: 'disputed' } });
  await control('event', dispute);
  await back.until(() => back.thread().rules.banner !== null);
  await back.close();
});

async function writeOffer() {
  await signIn(SELLER);
  const services = await servicesApi.listMyServicesForOffer();
  const offer = {
    service_id: services.find(({ status }) => status === 'active')?.id ?? '',
    price_iqd: 25_000,
    delivery_days: 3,
    description: 'A logo in two colours',
  };
  const chatScreen = await open();
  await chatScreen.untilLoaded();
  const lost = { method: 'POST', path: `${path}/offers`, after: true, status: 504, times: 1 };
  await control('answer', lost);
  return { offer, ...chatScreen };
}

test('an offer is not sent again before it is known whether the first try arrived', async () => {
  const { offer, thread } = await writeOffer();
  await control('answer', { method: 'GET', path, hold: true });
  const send = () => thread().offers.writing.onSubmit(offer, (before) => ({ before }));
  await act(() => expect(send()).rejects.toThrow());
  const again = send();
  await control('answer', { method: 'GET', path, times: 0 });
  await control('release', {});
  await act(() => again);
  expect(await sandbox.calls(`POST ${path}/offers`)).toHaveLength(1);
});

test('nor when the buyer has declined it, and written much since', async () => {
  const { offer, thread } = await writeOffer();
  await control('answer', { method: 'GET', path, status: 400 });
  let before: unknown;
  const first = thread().offers.writing.onSubmit(offer, (now) => {
    before = now;
    return { before: now };
  });
  await act(() => expect(first).rejects.toThrow());
  await control('answer', { method: 'GET', path, times: 0 });

  const { messages } = await messagesApi.getMessages(chat.id);
  const { id } = messages.find(({ message_type }) => message_type === 'custom_offer')!;
  const byBuyer = { email: BUYER, method: 'POST' };
  await control('act', { ...byBuyer, path: `/messages/offers/${id}/decline` });
  for (let n = 0; n < THREAD_FIRST_PAGE_SIZE; n += 1) {
    await control('act', { ...byBuyer, path, body: { content: `No. ${n}` } });
  }
  const again = thread().offers.writing.onSubmit(offer, <V>() => ({
    before: before as V,
    mayRepeat: async () => true,
  }));
  await act(() => again);
  expect(await sandbox.calls(`POST ${path}/offers`)).toHaveLength(1);
});
