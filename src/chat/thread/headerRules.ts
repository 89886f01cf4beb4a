import type { PushedScreen } from '@/core/pushedScreens';
import type { Conversation, ConversationType, Message } from '@/core/records/messages';
import { bidiIsolate, isAr, t } from '@/core/words';
import type { UploadPurpose } from '@/files/uploadKinds';
import { supportCategoryLabel } from '../tickets/ticketWords';
import { type ChatSuspension, chatSuspensionMessage } from './suspensionRules';

export type ThreadHeader = {
  title: string;
  /** What the conversation is about, and the screen that shows it. */
  subtitle: string | null;
  contextLink: PushedScreen | null;
  /** Why nothing can be written here. */
  lockMessage: string | null;
  /** As the server sent it; missing in old conversations. */
  conversationType?: ConversationType;
  otherUserId: string | null;
  otherUserName: string | null;
};

const SUPPORT = t('دعم نوفيل', 'Nuvel Support');

const isUserThread = (type: ConversationType | undefined) => (type ?? 'user') === 'user';

export function deriveHeaderInfo(summary: Conversation): ThreadHeader {
  const { conversation_type: conversationType, other_user: other, support_category } = summary;
  if (conversationType === 'support') {
    return {
      title: SUPPORT,
      subtitle: support_category
        ? `${t('الفئة: ', 'Category: ')}${supportCategoryLabel(support_category, isAr)}`
        : null,
      contextLink: null,
      lockMessage: null,
      conversationType,
      otherUserId: null,
      otherUserName: null,
    };
  }
  const title = other ? nameInChat(other) : '';
  return {
    title,
    ...contextOf(summary),
    lockMessage: lockOf(summary),
    conversationType,
    otherUserId: other?.id ?? null,
    otherUserName: title,
  };
}

export function nameInChat(person: {
  first_name?: string | null;
  last_name?: string | null;
  username?: string | null;
}): string {
  return `${person.first_name ?? ''} ${person.last_name ?? ''}`.trim() || person.username || '';
}

/** Who wrote a message, as a screen reader tells it. */
export function writerOf(
  { sender, sender_role }: Pick<Message, 'sender' | 'sender_role'>,
  viewerId: string,
  staffSide = false,
): string {
  if (sender?.id === viewerId) return t('أنت', 'You');
  // Customers know the staff by no other name.
  if (sender_role === 'admin' && !staffSide) return SUPPORT;
  return (sender && nameInChat(sender)) || t('حساب محذوف', 'Deleted account');
}

function lockOf({ order, locked_at, conversation_type }: Conversation): string | null {
  if (order?.status === 'disputed') {
    return t(
      'هذه المحادثة مقفلة بسبب نزاع مفتوح. تواصل مع الدعم لمتابعة الحوار.',
      'This conversation is locked because a dispute is open. Contact support to continue.',
    );
  }
  if (locked_at && isUserThread(conversation_type)) {
    return t(
      'هذه المحادثة مؤرشفة. تابع الحوار في محادثة المشروع.',
      'This thread is archived. Continue in the project chat.',
    );
  }
  return null;
}

/** Leads to a service's title. */
export const ABOUT = t('بخصوص:', 'About:');

type Context = Pick<ThreadHeader, 'subtitle' | 'contextLink'>;

/** What a conversation is about, and the screen that shows it. */
export function contextOf({ order, contract, service, job }: Conversation): Context {
  if (order) {
    return { subtitle: orderLabel(order), contextLink: { kind: 'order_detail', id: order.id } };
  }
  if (contract) {
    const name = contract.public_ref ?? contract.title ?? shortId(contract.id);
    return {
      subtitle: projectLabel(name),
      contextLink: { kind: 'contract_detail', id: contract.id },
    };
  }
  if (service) {
    return {
      subtitle: service.title ? `${ABOUT} ${inLine(service.title)}` : null,
      contextLink: { kind: 'service_detail', slug: service.slug },
    };
  }
  if (job) return { subtitle: job.title, contextLink: { kind: 'job_detail', id: job.id } };
  return { subtitle: null, contextLink: null };
}

export const orderLabel = ({ id, public_ref }: NonNullable<Conversation['order']>) =>
  `${t('طلب', 'Order')} ${inLine(public_ref ?? shortId(id))}`;

export const projectLabel = (name: string) => `${t('مشروع', 'Project')} ${inLine(name)}`;

/** Names are mostly Latin here, and keep their own direction in an Arabic line. */
const inLine = (name: string) => (isAr ? bidiIsolate(name) : name);

const shortId = (id: string) => `#${id.slice(0, 8)}`;

/** The newest lines of an order's conversation tell of its dispute before the summary does. */
export function summaryAfterOrderStatus(summary: Conversation, status: string): Conversation {
  const { conversation_type, order } = summary;
  return conversation_type === 'order' && order
    ? { ...summary, order: { ...order, status } }
    : summary;
}

// ---- What the kind of conversation allows ----

export type ThreadRules = {
  /** Closes the composer. */
  banner: string | null;
  /** The banner tells of the viewer's suspension, against which they may appeal. */
  isSuspended: boolean;
  offers: boolean;
  reminderReports: boolean;
  uploadPurpose: UploadPurpose;
};

export function threadRules(
  header: ThreadHeader | null,
  suspension: ChatSuspension | null,
): ThreadRules {
  const type = header?.conversationType;
  const suspended = header !== null && isUserThread(type) ? suspension : null;
  const banner = suspended ? chatSuspensionMessage(suspended) : (header?.lockMessage ?? null);
  return {
    banner,
    isSuspended: suspended !== null,
    offers: banner === null && (type === 'user' || type === 'order'),
    reminderReports: type === 'user',
    uploadPurpose: type === 'support' ? 'support' : 'chat',
  };
}
