import type { PersonRef } from './people';

/** Answer of every file upload, and the form in which messages and answers carry files. */
export type UploadedFile = {
  /** Path or absolute address. */
  url: string;
  filename: string;
  mime_type: string;
  size_bytes: number;
  /** A smaller preview image; project files only. */
  thumb_url?: string;
};

export type ConversationType = 'user' | 'order' | 'contract' | 'support';

export type Conversation = {
  id: string;
  /** "user" when absent */
  conversation_type?: ConversationType;
  /** Not there in support threads. */
  other_user?: PersonRef;
  last_message_at: string | null;
  last_message_text: string | null;
  /** Key of the order event that the newest message tells of. */
  last_message_event: string | null;
  message_count: number;
  unread_count?: number;
  created_at: string;
  order?: { id: string; public_ref?: string; status: string };
  contract?: { id: string; public_ref?: string; title?: string };
  /** The contract when its object is not sent. */
  contract_id?: string;
  service?: { title: string; slug: string };
  job?: { id: string; title: string };
  /** Summary only, like `locked_at`. */
  support_category?: string;
  /** Closed for writing; a locked "user" thread is an archived first contact. */
  locked_at?: string | null;
};

export type CustomOfferStatus = 'pending' | 'accepted' | 'declined' | 'withdrawn' | 'expired';

/** A seller's priced offer in a chat; it is addressed by the id of its message. */
export type CustomOffer = {
  type: 'offer';
  status: CustomOfferStatus;
  service_id: string;
  price_iqd: number;
  delivery_days: number;
  description: string;
  expires_at?: string;
  decided_at?: string;
  /** The order that accepting the offer made. */
  order_id?: string;
  order_status?: string;
};

export type OrderEvent = {
  type: 'order_event';
  event: string;
  params?: Record<string, unknown> | null;
};

export type ContractEvent = {
  type: 'contract_event';
  event: string;
  params?: Record<string, unknown> | null;
};

export type OffPlatformReminder = {
  type: 'offplatform_reminder';
  /** Whose message set the reminder off. */
  prompted_by?: string;
};

export type ChatAdvice = { type: 'nuvel_advice'; kind: string };

export type MessageAttachment =
  UploadedFile | CustomOffer | OrderEvent | ContractEvent | OffPlatformReminder | ChatAdvice;

export type Message = {
  /** A copy that is still being sent has an id that begins with "temp-". */
  id: string;
  content: string;
  message_type: 'text' | 'custom_offer' | 'system';
  is_system: boolean;
  /** Null once the account is gone. */
  sender: PersonRef | null;
  /** "admin" marks staff. */
  sender_role: string;
  attachments: MessageAttachment[];
  created_at: string;
  is_read: boolean;
  read_at: string | null;
  /** Can no longer be edited or deleted. */
  is_locked: boolean;
  is_removed: boolean;
  edited_at: string | null;
  /** In the answer of sending: something was taken out of the text. */
  chat_warning_code?: string;
};

export type AppNotification = {
  id: string;
  type: string;
  title: string;
  message: string;
  is_read: boolean;
  created_at: string;
  link_type: string | null;
  link_id: string | null;
  /** How many like notifications this row stands for; 1 when absent. */
  group_count?: number;
};
