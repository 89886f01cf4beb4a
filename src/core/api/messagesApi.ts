import type { AxiosResponse } from 'axios';
import { cachedRead, forgetUnreadCounts, READ_KEYS } from '../reads/readCache';
import type { Conversation, Message, UploadedFile } from '../records/messages';
import type { PayUrl } from '../records/money';
import type { CheckoutProvider } from '../records/orders';
import { api, bodyOf, recordOf } from './client';
import { path } from './path';
import { withLists, withListsOf } from './tidyAnswer';
import { fileOf, type UploadAsset, uploadImageMultipart } from './uploads';

const UNREAD_COUNT_REUSE_MS = 15_000;

export type ConversationPage = { conversations: Conversation[]; page: number; total_pages: number };

/** Newest first; without both cursor keys there is no older page to ask for by cursor. */
export type MessagePage = {
  messages: Message[];
  next_before_created_at?: string | null;
  next_before_id?: string | null;
  has_more?: boolean;
};

export type MessageQuery = {
  page?: number;
  page_size?: number;
  before_created_at?: string | null;
  before_id?: string | null;
};

export type CustomOfferDraft = {
  service_id: string;
  price_iqd: number;
  delivery_days: number;
  description: string;
};

export type MessageFilePurpose = 'chat' | 'support' | 'requirements' | 'delivery';

export type FirstMessage = {
  recipient_id: string;
  service_id?: string;
  job_id?: string;
  order_id?: string;
  initial_message: string;
};

export type PreOrderDmQuota = {
  remaining: number;
  /** New conversations a day. */
  limit: number;
  existing_thread: boolean;
};

type ConversationLookup = { conversation_id?: string | null };

const wholeMessage = (message: Message): Message => withLists(message, 'attachments');
const messageOf = async (answer: Promise<AxiosResponse<Message>>) =>
  wholeMessage(await recordOf(answer));

export const messagesApi = {
  listConversations: ({ page = 1, page_size = 20 }: { page?: number; page_size?: number } = {}) =>
    withListsOf(
      bodyOf(api.get<ConversationPage>('/messages/conversations', { params: { page, page_size } })),
      'conversations',
    ),

  getConversationSummary: (id: string) =>
    bodyOf(api.get<Conversation>(path`/messages/conversations/${id}/summary`)),

  getMessages: async (id: string, query: MessageQuery = {}): Promise<MessagePage> => {
    const { page = 1, page_size = 50, before_created_at, before_id } = query;
    const params =
      before_created_at && before_id
        ? { page_size, before_created_at, before_id }
        : { page, page_size };
    const { data } = await api.get<MessagePage>(path`/messages/conversations/${id}`, { params });
    // Reading a page marks its messages as read.
    forgetUnreadCounts();
    return { ...data, messages: (data.messages ?? []).map(wholeMessage) };
  },

  sendMessage: (
    id: string,
    content: string,
    attachments: UploadedFile[] = [],
    clientMsgId?: string,
  ) =>
    messageOf(
      api.post(path`/messages/conversations/${id}`, {
        content,
        ...(attachments.length > 0 ? { attachments } : {}),
        ...(clientMsgId ? { client_msg_id: clientMsgId } : {}),
      }),
    ),

  editMessage: (messageId: string, content: string) =>
    messageOf(api.patch(path`/messages/${messageId}`, { content })),
  deleteMessage: (messageId: string) => messageOf(api.delete(path`/messages/${messageId}`)),

  uploadAttachment: (
    file: UploadAsset,
    purpose: MessageFilePurpose = 'chat',
    onProgress?: (percent: number) => void,
    signal?: AbortSignal,
  ): Promise<UploadedFile> =>
    fileOf(
      uploadImageMultipart(
        purpose === 'delivery' ? '/messages/attachments/delivery' : '/messages/attachments',
        file,
        'chat',
        onProgress,
        { purpose },
        signal,
      ),
    ),

  sendCustomOffer: (id: string, offer: CustomOfferDraft) =>
    messageOf(api.post(path`/messages/conversations/${id}/offers`, offer)),
  acceptCustomOffer: (messageId: string, provider: CheckoutProvider) =>
    bodyOf(
      api.post<{ order_id: string; payment_redirect_url?: PayUrl; amount_iqd: number }>(
        path`/messages/offers/${messageId}/accept`,
        { provider, mobile: true },
      ),
    ),
  declineCustomOffer: (messageId: string) =>
    bodyOf(api.post<{ decided_at: string }>(path`/messages/offers/${messageId}/decline`)),
  withdrawCustomOffer: async (messageId: string): Promise<void> => {
    await api.post(path`/messages/offers/${messageId}/withdraw`, {});
  },

  startConversation: (message: FirstMessage) =>
    recordOf(api.post<Conversation>('/messages/conversations', message)),
  contactSupport: (
    message: string,
    { orderId, category }: { orderId?: string; category?: string } = {},
  ) =>
    recordOf(
      api.post<Conversation>('/messages/support', {
        message,
        ...(orderId ? { order_id: orderId } : {}),
        ...(category ? { category } : {}),
      }),
    ),
  reportConversation: (id: string, reason: string): Promise<unknown> =>
    bodyOf(api.post(path`/messages/conversations/${id}/report`, { reason })),

  lookupPreOrderConversation: async (
    freelancerId: string,
    serviceId: string,
  ): Promise<ConversationLookup> =>
    (
      await api.get<ConversationLookup | ''>('/messages/conversations/lookup-by-service', {
        params: { freelancer_id: freelancerId, service_id: serviceId },
        mayBeEmpty: true,
      })
    ).data || {},
  lookupOrderConversation: async (orderId: string): Promise<string | null> =>
    (
      await api.get<ConversationLookup | null>('/messages/conversations/lookup-by-order', {
        params: { order_id: orderId },
        mayBeEmpty: true,
      })
    ).data?.conversation_id ?? null,
  lookupContractConversation: async (contractId: string): Promise<string | null> =>
    (
      await api.get<ConversationLookup | null>('/messages/conversations/lookup-by-contract', {
        params: { contract_id: contractId },
        mayBeEmpty: true,
      })
    ).data?.conversation_id ?? null,

  getPreOrderDmQuota: (recipientId?: string) =>
    bodyOf(
      api.get<PreOrderDmQuota>('/messages/quota/pre-order-dm', {
        params: recipientId ? { recipient_id: recipientId } : undefined,
      }),
    ),

  unreadCount: ({ fresh = false }: { fresh?: boolean } = {}): Promise<number> =>
    cachedRead(
      READ_KEYS.messagesUnread,
      async () => (await api.get<{ count: number }>('/messages/unread-count')).data.count,
      { ttlMs: UNREAD_COUNT_REUSE_MS, fresh },
    ),

  getPresence: (userIds: string[]) =>
    withListsOf(
      bodyOf(
        api.get<{
          users: { user_id: string; is_online: boolean; last_seen_at: string | null }[];
        }>('/messages/presence', { params: { user_ids: userIds } }),
      ),
      'users',
    ),
};
