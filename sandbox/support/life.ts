/** The life of a support ticket: who may do what with it when, and how it stands afterwards. */
import type { Account } from '../world';

export interface Ticket {
  support_status: 'open' | 'in_progress' | 'waiting_customer' | 'resolved' | 'archived';
  support_assignee_id: string | null;
}

export const isClosed = ({ support_status }: Ticket) =>
  support_status === 'resolved' || support_status === 'archived';

const isFree = (ticket: Ticket) => ticket.support_assignee_id === null;
const isHeldBy = (ticket: Ticket, { id }: Account) => ticket.support_assignee_id === id;

/** Agents find their own tickets and those that nobody holds, administrators find all. */
export const isFoundBy = (ticket: Ticket, staff: Account) =>
  staff.is_superuser || isFree(ticket) || isHeldBy(ticket, staff);

function goOn(ticket: Ticket): void {
  ticket.support_status = isFree(ticket) ? 'open' : 'in_progress';
}

/** Null: back into the queue. */
export function hand(ticket: Ticket, staffId: string | null): void {
  ticket.support_assignee_id = staffId;
  goOn(ticket);
}

interface Step {
  isAllowed(ticket: Ticket, me: Account): boolean;
  take(ticket: Ticket, me: Account): void;
  /** The ticket stands as after this step: a repeated press gets the answer of the first one. */
  isDone(ticket: Ticket, me: Account): boolean;
}

export const STEPS = {
  claim: {
    isAllowed: (ticket) => !isClosed(ticket) && isFree(ticket),
    take: (ticket, me) => hand(ticket, me.id),
    isDone: (ticket, me) => !isClosed(ticket) && isHeldBy(ticket, me),
  },
  release: {
    isAllowed: (ticket, me) => !isClosed(ticket) && isHeldBy(ticket, me),
    take: (ticket) => hand(ticket, null),
    isDone: (ticket) => !isClosed(ticket) && isFree(ticket),
  },
  resolve: {
    isAllowed: (ticket, me) =>
      isHeldBy(ticket, me) &&
      (ticket.support_status === 'in_progress' || ticket.support_status === 'waiting_customer'),
    take(ticket) {
      ticket.support_status = 'resolved';
    },
    isDone: (ticket, me) => ticket.support_status === 'resolved' && isHeldBy(ticket, me),
  },
  reopen: {
    isAllowed: (ticket, me) =>
      ticket.support_status === 'resolved' && (isFree(ticket) || isHeldBy(ticket, me)),
    take: goOn,
    isDone: (ticket, me) => !isClosed(ticket) && (isFree(ticket) || isHeldBy(ticket, me)),
  },
} satisfies Record<string, Step>;

/** What a message makes of its ticket. */
export function goOnAfterMessage(ticket: Ticket, writer: Account, isCustomer: boolean): void {
  if (isCustomer) {
    if (ticket.support_status !== 'open') goOn(ticket);
  } else if (isHeldBy(ticket, writer) && !isClosed(ticket)) {
    ticket.support_status = 'waiting_customer';
  }
}
