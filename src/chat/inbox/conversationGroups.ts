import type { Conversation } from '@/core/records/messages';
import { t } from '@/core/words';
import { contextOf, orderLabel, projectLabel } from '../thread/headerRules';

/** All that is written with one person; each request to support stands for itself. */
export type ConversationGroup = {
  key: string;
  /** What the row stands for and opens. */
  primary: Conversation;
  /** The newest first. */
  others: Conversation[];
  latest: Conversation;
  unread: number;
};

export function groupConversations(conversations: readonly Conversation[]): ConversationGroup[] {
  const byKey = new Map<string, Conversation[]>();
  for (const conversation of conversations) {
    const key = groupKey(conversation);
    const known = byKey.get(key);
    if (known) known.push(conversation);
    else byKey.set(key, [conversation]);
  }
  return [...byKey]
    .map(([key, members]) => toGroup(key, members))
    .sort((one, other) => activity(other.latest) - activity(one.latest));
}

function groupKey({ conversation_type, id, other_user }: Conversation): string {
  return conversation_type === 'support' ? `support:${id}` : `person:${other_user?.id}`;
}

function toGroup(key: string, members: Conversation[]): ConversationGroup {
  const sorted = members.sort((one, other) => activity(other) - activity(one));
  const latest = sorted[0]!;
  const primary = sorted.find(isUnread) ?? sorted.find(isPreOrderThread) ?? latest;
  return {
    key,
    primary,
    others: sorted.filter((one) => one !== primary),
    latest,
    unread: sorted.reduce((sum, { unread_count = 0 }) => sum + unread_count, 0),
  };
}

const isUnread = ({ unread_count = 0 }: Conversation) => unread_count > 0;

/** Each date is read once: people with hundreds of conversations sort them at every page. */
const times = new WeakMap<Conversation, number>();

function activity(conversation: Conversation): number {
  const { last_message_at, created_at } = conversation;
  const time = times.get(conversation) ?? (Date.parse(last_message_at ?? created_at) || 0);
  times.set(conversation, time);
  return time;
}

/** Two people who have nothing with each other yet but this talk. */
export function isPreOrderThread(conversation: Conversation): boolean {
  const { conversation_type = 'user', job, order, contract, contract_id } = conversation;
  return conversation_type === 'user' && !job && !order && !contract && !contract_id;
}

/** Whose newest message the row tells of; with a label where the row's own lines don't say it. */
export function groupPreview({ primary, others, latest, unread }: ConversationGroup): {
  conv: Conversation;
  label: string | null;
} {
  const conv = unread > 0 ? primary : latest;
  const isTold = conv === primary && contextOf(conv).subtitle !== null;
  const isPlain = others.length === 0 || isTold || isPreOrderThread(conv);
  return { conv, label: isPlain ? null : threadLabel(conv) };
}

export function groupRowConversation(group: ConversationGroup): Conversation {
  const { primary, others, unread } = group;
  if (others.length === 0) return primary;
  const { last_message_at, last_message_text, last_message_event, message_count } =
    groupPreview(group).conv;
  return {
    ...primary,
    unread_count: unread,
    last_message_at,
    last_message_text,
    last_message_event: last_message_event ?? null,
    message_count,
  };
}

/** Tells a person's conversations apart in a word or two. */
export function threadLabel(conversation: Conversation): string {
  const { conversation_type, order, contract, contract_id, job } = conversation;
  if (order) return orderLabel(order);
  if (conversation_type === 'contract' || contract || contract_id) {
    return contract?.public_ref
      ? projectLabel(contract.public_ref)
      : t('محادثة مشروع', 'Project chat');
  }
  if (job) return t(`مشروع: ${job.title}`, `Project: ${job.title}`);
  return t('محادثة سابقة', 'Earlier chat');
}
