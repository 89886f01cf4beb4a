import type {
  SupportCategory,
  SupportMacro,
  SupportNote,
  SupportStaffMember,
  SupportTabCounts,
  SupportTicket,
  SupportTicketPage,
} from '../records/support';
import { requestTurnstile, withTurnstile } from './botChallenge';
import { api, bodyOf } from './client';
import { path } from './path';
import { withListsOf } from './tidyAnswer';

/** A message to support from somebody without a session. */
export type GuestSupportRequest = {
  email: string;
  category: SupportCategory;
  message: string;
  /** Only with an objection to a suspension or a deduction, as is its order. */
  appeal?: true;
  order_ref?: string;
};

/** What a customer thinks of a solved ticket. */
export type TicketRating = {
  /** "expired" once it can no longer be given or changed. */
  status: string;
  satisfied: boolean | null;
};

export type TicketQuery = {
  page?: number;
  page_size?: number;
  /** Those that wait for an answer. */
  only_unread?: boolean;
  only_mine?: boolean;
  status?: string;
  /** A ticket's reference. */
  search?: string;
};

const ID_START_LENGTH = 8;
const SEARCH_PAGE_SIZE = 50;

const ticketPath = (id: string) => path`/admin/support/conversations/${id}`;

/** The four steps that need nothing but the ticket. */
const ticketStep = (step: 'claim' | 'release' | 'resolve' | 'reopen') => (id: string) =>
  bodyOf(api.post<SupportTicket>(`${ticketPath(id)}/${step}`));

const assign = (id: string, assignee_id: string | null, reason: string) =>
  bodyOf(api.post<SupportTicket>(`${ticketPath(id)}/assign`, { assignee_id, reason }));

const listOf = async <T>(answer: Promise<{ data: T[] }>): Promise<T[]> => {
  const { data } = await answer;
  return Array.isArray(data) ? data : [];
};

/** Everything below "/admin" is for the staff. */
export const supportApi = {
  getTicketRating: (ticketId: string) =>
    bodyOf(api.get<TicketRating>(path`/support/csat/ticket/${ticketId}`)),

  submitTicketRating: (ticketId: string, rating: { satisfied: boolean; comment?: string }) =>
    bodyOf(api.post<TicketRating>(path`/support/csat/ticket/${ticketId}`, rating)),

  submitGuest: async (request: GuestSupportRequest): Promise<void> => {
    await withTurnstile(
      'support',
      (token) =>
        api.post(
          '/support/guest',
          request,
          token ? { headers: { 'X-Turnstile-Token': token } } : undefined,
        ),
      requestTurnstile,
    );
  },

  tabCounts: () => bodyOf(api.get<SupportTabCounts>('/admin/tab-counts')),

  listTickets: (query: TicketQuery = {}) =>
    withListsOf(
      bodyOf(api.get<SupportTicketPage>('/admin/support/conversations', { params: query })),
      'conversations',
    ),

  /** Null when the server has no such ticket for the caller. */
  findTicket: async (id: string): Promise<SupportTicket | null> => {
    const { conversations } = await supportApi.listTickets({
      search: `SUP-${id.slice(0, ID_START_LENGTH)}`,
      page_size: SEARCH_PAGE_SIZE,
    });
    return conversations.find((ticket) => ticket.id === id) ?? null;
  },

  claim: ticketStep('claim'),
  takeover: (id: string, assigneeId: string) => assign(id, assigneeId, 'Taken over from the app'),
  /** Null puts the ticket back into the queue. */
  reassign: (id: string, assigneeId: string | null) =>
    assign(id, assigneeId, 'Reassigned from the app'),
  listStaff: () => listOf(api.get<SupportStaffMember[]>('/admin/support/staff')),
  listNotes: (id: string) => listOf(api.get<SupportNote[]>(`${ticketPath(id)}/notes`)),
  addNote: (id: string, body: string) =>
    bodyOf(api.post<SupportNote>(`${ticketPath(id)}/notes`, { body })),
  deleteNote: async (noteId: string): Promise<void> => {
    await api.delete(path`/admin/support/notes/${noteId}`);
  },
  release: ticketStep('release'),
  resolve: ticketStep('resolve'),
  reopen: ticketStep('reopen'),
  listMacros: () => listOf(api.get<SupportMacro[]>('/admin/support/macros')),
};
