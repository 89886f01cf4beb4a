/** What the support staff work with. */

export type SupportCategory = 'account' | 'payment' | 'order' | 'payout' | 'dispute' | 'other';

export type SupportStatus = 'open' | 'in_progress' | 'resolved' | 'waiting_customer' | 'archived';

/** A support conversation, by whose id its messages and notes are found, too. */
export type SupportTicket = {
  id: string;
  /** The customer; any locale but "en" stands for Arabic. */
  other_user: { first_name: string; last_name: string; username: string; locale?: string };
  /** A `SupportStatus`, unless the server knows more. */
  support_status: string;
  /** A `SupportCategory`, likewise. */
  support_category?: string;
  /** Nobody holds it when there is none. */
  support_assignee?: { id: string; first_name: string; username: string } | null;
  /** Above 0 it waits for an answer. */
  unread_count: number;
  last_message_at: string | null;
  created_at: string;
  last_message_text: string | null;
  message_count: number;
  order?: { id: string } | null;
};

export type SupportTicketPage = {
  conversations: SupportTicket[];
  /** Counted from 1. */
  page: number;
  total_pages: number;
  total: number;
};

export type SupportStaffMember = {
  id: string;
  username: string;
  first_name: string;
  last_name: string;
  is_admin: boolean;
};

/** For the staff alone. */
export type SupportNote = {
  id: string;
  body: string;
  author_id: string;
  /** None once the account is gone. */
  author_username: string | null;
  created_at: string;
};

/** A reply template, with words in braces that are to be replaced. */
export type SupportMacro = {
  id: string;
  key?: string;
  label_ar: string;
  label_en: string;
  body_ar: string;
  body_en: string;
};

/** What waits on the administration's web site. */
export type SupportTabCounts = {
  disputes_open?: number;
  reports_pending?: number;
  violations_unreviewed?: number;
  jobs_pending_review?: number;
  jobs_flagged?: number;
  guest_support_open?: number;
  services_pending?: number;
  refunds_processing?: number;
  payouts_processing?: number;
  approvals_pending?: number;
};
