import type { TicketQuery } from '@/core/api/supportApi';

export type SupportInboxTab = {
  id: 'waiting' | 'mine' | 'all' | 'resolved';
  ar: string;
  en: string;
  /** Which tickets belong to it. */
  query: TicketQuery;
};

const WAITING: SupportInboxTab = {
  id: 'waiting',
  ar: 'بانتظار الرد',
  en: 'Needs reply',
  query: { only_unread: true },
};

export const SUPPORT_INBOX_TABS: readonly [SupportInboxTab, ...SupportInboxTab[]] = [
  WAITING,
  { id: 'mine', ar: 'تذاكري', en: 'Mine', query: { only_mine: true } },
  { id: 'all', ar: 'الكل', en: 'All', query: {} },
  { id: 'resolved', ar: 'مغلقة', en: 'Resolved', query: { status: 'resolved' } },
];
