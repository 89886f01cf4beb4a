export type AppLocale = 'ar' | 'en';

/** Answer of every call that signs somebody in or refreshes a session. */
export type TokenGrant = {
  /** JWT; its `exp` drives the refresh schedule. */
  access_token: string;
  refresh_token: string;
  /** Together with a partial token: the account wants its second step, and there are no tokens. */
  requires_2fa?: boolean;
  partial_auth_token?: string;
  /** Social sign-in only: the call created the account. */
  is_new_user?: boolean;
};

export type PrimaryRole = 'client' | 'freelancer' | 'admin';
export type SignupIntent = 'hire' | 'sell';

/** The signed-in account. */
export type User = {
  id: string;
  username: string;
  email: string;
  phone: string | null;
  first_name: string;
  last_name: string;
  display_name: string | null;
  show_full_name: boolean;
  avatar_url: string | null;
  bio: string;
  /** English name of a governorate; older accounts hold free text. */
  city: string;
  skills: string[];
  locale?: AppLocale;
  primary_role: PrimaryRole;
  is_seller: boolean;
  /** Set once seller onboarding is done; such an account counts as a seller's. */
  onboarding_completed_at: string | null;
  signup_intent: SignupIntent | null;
  is_superuser: boolean;
  is_support: boolean;
  is_email_verified: boolean;
  is_totp_enabled: boolean;
  /** False for accounts that were made by a social sign-in and never got a password. */
  has_password: boolean;
  hide_presence: boolean;
  legal_name_locked: boolean;
  is_payout_ready: boolean;
  /** "available" while the one allowed change of the username is still open. */
  username_change: string;
  deletion_requested_at: string | null;
  chat_suspended_until: string | null;
  /** 0 to 100 */
  profile_completeness: number;
  /** Keys of what is still missing from a seller's profile. */
  profile_completeness_missing?: string[];
};

export type ListingNeedingEdits = {
  id: string;
  title: string;
  first_reason: string;
  due_at: string | null;
  /** The service stays live while it is edited. */
  live_edit: boolean;
  /** This is the last request for edits. */
  final: boolean;
};

export type UnpaidOrder = {
  id: string;
  service_title: string;
  public_ref: string;
  amount_iqd: number;
  provider: string;
};

/** Counts and short lists behind the home tab and the badges. */
export type HomeSummary = {
  unread_messages: number;
  orders_action_count?: number;
  services_needing_edits: number;
  needing_edits: ListingNeedingEdits[];
  needs_revision_service: { id: string; title: string } | null;
  stale_draft_service: { id: string; title: string } | null;
  unpaid_orders: UnpaidOrder[];
  buying: { awaiting_payment: number };
};

/** A person's public profile; rows of lists and suggestions have the same form. */
export type FreelancerProfile = {
  id: string;
  username: string;
  first_name: string;
  last_name: string;
  display_name: string | null;
  avatar_url: string | null;
  title: string;
  bio: string;
  skills: string[];
  experience_level: string;
  country: string;
  city: string;
  is_seller: boolean;
  primary_role: PrimaryRole;
  /** "new_seller", "level_1", "level_2" or "top_rated" */
  seller_level: string;
  /** 0 without reviews */
  avg_rating: number;
  buyer_avg_rating?: number;
  total_reviews: number;
  total_completed_orders: number;
  buyer_total_reviews?: number;
  /** 0 to 1 */
  completion_rate: number;
  avg_response_time_hours: number | null;
  is_online: boolean;
  last_seen_at: string | null;
  /** Rows of lists only, like the next two. */
  services_count?: number;
  min_service_price?: number | null;
  portfolio_count?: number;
};

/** Used against allowed; without a limit there is none. */
export type LimitMeter = { used: number; limit?: number | null; frees_at?: string | null };

export type ListingLimits = {
  services: { total: LimitMeter; review_queue: LimitMeter; daily: LimitMeter };
  projects: { open: LimitMeter; daily: LimitMeter; hired_before: boolean };
};
