import { requestTurnstile, withTurnstile } from './botChallenge';
import { api, bodyOf } from './client';
import { path } from './path';

export type SupportCategory = 'account' | 'payment' | 'order' | 'payout' | 'dispute' | 'other';

export type SupportStatus = 'open' | 'in_progress' | 'resolved' | 'waiting_customer' | 'archived';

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
};
