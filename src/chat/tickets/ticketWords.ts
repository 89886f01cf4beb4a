import type { SupportCategory, SupportStatus } from '@/core/records/support';

/** How the staff's screens colour a state. */
export type TicketTone = 'open' | 'active' | 'done' | 'muted';

type StatusMeta = { ar: string; en: string; tone: TicketTone };

export const SUPPORT_STATUS_META: Record<SupportStatus, StatusMeta> = {
  open: { ar: 'جديدة', en: 'Open', tone: 'open' },
  in_progress: { ar: 'قيد المعالجة', en: 'In progress', tone: 'active' },
  resolved: { ar: 'تم حلّها', en: 'Resolved', tone: 'done' },
  waiting_customer: { ar: 'بانتظار العميل', en: 'Waiting on customer', tone: 'muted' },
  archived: { ar: 'مؤرشفة', en: 'Archived', tone: 'muted' },
};

export const SUPPORT_CATEGORY_LABELS: Record<SupportCategory, { ar: string; en: string }> = {
  account: { ar: 'الحساب', en: 'Account' },
  payment: { ar: 'الدفع', en: 'Payment' },
  order: { ar: 'طلب', en: 'Order' },
  payout: { ar: 'سحب الأرباح', en: 'Payout' },
  dispute: { ar: 'نزاع', en: 'Dispute' },
  other: { ar: 'أخرى', en: 'Other' },
};

export function supportStatusMeta(status: string | null | undefined): StatusMeta | null {
  return status && Object.hasOwn(SUPPORT_STATUS_META, status)
    ? SUPPORT_STATUS_META[status as SupportStatus]
    : null;
}

/** The category itself when it has no label yet. */
export function supportCategoryLabel(category: string, ar: boolean): string {
  return Object.hasOwn(SUPPORT_CATEGORY_LABELS, category)
    ? SUPPORT_CATEGORY_LABELS[category as SupportCategory][ar ? 'ar' : 'en']
    : category;
}

type Ticket = {
  support_status?: string | null;
  /** Missing while nobody holds the ticket. */
  support_assignee?: { id: string } | null;
};

/** What a member of the staff may do with a ticket. */
export function ticketActionsFor(
  ticket: Ticket | null | undefined,
  viewerId: string | null,
  isAdmin = false,
) {
  const status = ticket?.support_status;
  const known = Boolean(status) && viewerId !== null;
  const holder = ticket?.support_assignee?.id ?? null;
  const mine = known && holder === viewerId;
  const free = known && holder === null;
  const open = known && status !== 'resolved' && status !== 'archived';
  return {
    canClaim: open && free,
    canRelease: open && mine,
    canResolve: mine && (status === 'in_progress' || status === 'waiting_customer'),
    canReopen: status === 'resolved' && (free || mine),
    canTakeOver: isAdmin && open && !free && !mine,
    canReassign: isAdmin && open,
  };
}

export function canDeleteNote(
  note: { author_id: string },
  viewerId: string | null,
  isAdmin: boolean,
): boolean {
  return isAdmin || (viewerId !== null && note.author_id === viewerId);
}

/** How people name a ticket. */
export function ticketRef(conversationId: string): string {
  return `SUP-${conversationId.slice(0, 8).toUpperCase()}`;
}
