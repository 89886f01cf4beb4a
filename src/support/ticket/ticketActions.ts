import { ticketActionsFor } from '@/chat/tickets/ticketWords';
import type { SupportTicket } from '@/core/records/support';

export type TicketActionId = 'claim' | 'takeover' | 'resolve' | 'release' | 'reopen' | 'assign';

export type TicketAction = {
  id: TicketActionId;
  right: keyof ReturnType<typeof ticketActionsFor>;
  ar: string;
  en: string;
  isPrimary?: boolean;
};

const ACTIONS: readonly TicketAction[] = [
  { id: 'claim', right: 'canClaim', ar: 'استلام التذكرة', en: 'Claim', isPrimary: true },
  { id: 'takeover', right: 'canTakeOver', ar: 'نقل التذكرة إليّ', en: 'Take over', isPrimary: true },
  { id: 'resolve', right: 'canResolve', ar: 'إغلاق', en: 'Resolve', isPrimary: true },
  { id: 'release', right: 'canRelease', ar: 'إعادة للقائمة', en: 'Return to queue' },
  { id: 'reopen', right: 'canReopen', ar: 'إعادة فتح', en: 'Reopen' },
  { id: 'assign', right: 'canReassign', ar: 'إسناد…', en: 'Assign…' },
];

/** What this member of the staff may do now, in the order of the buttons. */
export function actionsOn(
  ticket: SupportTicket | null,
  viewerId: string | null,
  isAdmin: boolean,
): TicketAction[] {
  const rights = ticketActionsFor(ticket, viewerId, isAdmin);
  return ACTIONS.filter(({ right }) => rights[right]);
}

const holderOf = (ticket: SupportTicket | null) => ticket?.support_assignee?.id ?? null;

/**
 * Whether a ticket stands as after an action whose own answer was lost. Null: the server finds it no
 * more for this person, as somebody else holds it.
 */
export const isTicketDone = {
  claim: (ticket, viewerId) => holderOf(ticket) === viewerId,
  takeover: (ticket, viewerId) => holderOf(ticket) === viewerId,
  resolve: (ticket) => ticket?.support_status === 'resolved',
  release: (ticket, viewerId) => holderOf(ticket) !== viewerId,
  reopen: (ticket) => ticket !== null && ticket.support_status !== 'resolved',
} satisfies Record<string, (ticket: SupportTicket | null, viewerId: string) => boolean>;

export type TicketStep = keyof typeof isTicketDone;
