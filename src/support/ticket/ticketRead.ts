import { supportApi } from '@/core/api/supportApi';
import { rememberLastKnown } from '@/core/live/lastKnown';
import { useServerRead } from '@/core/reads/serverRead';
import type { SupportTicket } from '@/core/records/support';
import { showInQueue } from '../queue/useTicketQueue';

/** A ticket as it was last known. */
export type KnownTicket = {
  ticket: SupportTicket | null;
  /** The server finds it for this person; a colleague's ticket is found by administrators alone. */
  isFound: boolean;
};

const ticketKey = (id: string) => `support-ticket/${id}`;

/** For a ticket that is about to be opened: its screen knows it at once. */
export function rememberTicket(ticket: SupportTicket): void {
  rememberLastKnown(ticketKey(ticket.id), { ticket, isFound: true } satisfies KnownTicket);
}

/** What a ticket is about, how it stands and who holds it; its messages are read like any others. */
export function useTicketRead(id: string) {
  return useServerRead<KnownTicket>(ticketKey(id), {
    async ask(held) {
      const ticket = await supportApi.findTicket(id);
      // Whoever still has it open goes on writing to the same person.
      return ticket ? { ticket, isFound: true } : { ticket: held?.ticket ?? null, isFound: false };
    },
    onChange({ ticket, isFound }) {
      if (ticket && isFound) showInQueue(ticket);
    },
  });
}
