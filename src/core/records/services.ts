import type { PersonRef } from './people';

/** The seller as cards carry them. */
export type CardSeller = PersonRef & {
  is_online?: boolean;
  avg_response_time_hours?: number | null;
  portfolio_count?: number;
  last_active_at?: string | null;
};

export type ServiceCard = {
  id: string;
  slug: string;
  title: string;
  thumbnail_url: string | null;
  /** The lowest package price. */
  min_price: number | null;
  /** 0 without reviews */
  avg_rating: number;
  reviews_count: number;
  is_promoted: boolean;
  freelancer?: CardSeller | null;
};

export type ServiceStatus =
  'draft' | 'pending_review' | 'active' | 'paused' | 'rejected' | 'needs_revision' | 'archived';

export type ServicePackage = {
  id: string;
  /** "custom" packages belong to one buyer's offer and are never shown. */
  tier: 'basic' | 'standard' | 'premium' | 'custom';
  name: string;
  description: string | null;
  price: number;
  delivery_days: number;
  /** Negative: unlimited. */
  revisions: number;
  features?: string[];
};

export type ServiceAddon = {
  id: string;
  is_active: boolean;
  title_ar: string;
  title_en: string;
  price_iqd: number;
  /** Set on a faster-delivery add-on: the whole order takes this many days. */
  delivery_in_days?: number | null;
  extra_days?: number | null;
};

export type RequirementQuestion = {
  question: string;
  type: 'text' | 'multiple_choice' | 'file';
  required: boolean;
  /** Choices of a "multiple_choice" question. */
  options: string[];
};

export type ServiceFaqEntry = {
  question_ar: string;
  question_en: string;
  answer_ar: string;
  answer_en: string;
};

export type ServiceDeliverables = {
  formats: string[];
  source_files?: boolean | null;
  quantity_note?: string | null;
};

export type ReviewHistoryEntry = { event: string; at: string; note?: string | null };

/** An edit of a live listing that waits for moderation. */
export type PendingEdit = {
  state: 'in_review' | 'needs_edits';
  note?: string | null;
  round?: number | null;
  due_at?: string | null;
  submitted_at?: string | null;
};

/** How complete a listing is, and what would make it stronger. */
export type ListingStrengthReport = {
  /** 0 to 100. */
  score: number;
  items: { key: string; done: boolean; ar: string; en: string }[];
};

/** A service in full; the last group of keys comes with the seller's own listings only. */
export type Service = {
  id: string;
  slug: string;
  title: string;
  description: string;
  status: ServiceStatus;
  /** Cover first. */
  images: string[];
  thumbnail_url: string | null;
  avg_rating: number;
  reviews_count: number;
  completed_orders_count: number;
  /** The seller takes no new orders now. */
  at_capacity: boolean;
  packages: ServicePackage[];
  addons: ServiceAddon[];
  faq: ServiceFaqEntry[];
  deliverables?: ServiceDeliverables | null;
  requirement_questions: RequirementQuestion[];
  freelancer?: PersonRef & { is_online?: boolean; seller_level?: string };
  rejection_reason?: string | null;
  revision_note?: string | null;
  /** Counted from 1; the third request for edits is the last. */
  revision_round?: number;
  revision_due_at?: string | null;
  /** Set when the listing was archived for missing that deadline. */
  revision_archived_at?: string | null;
  review_history?: ReviewHistoryEntry[];
  submitted_for_review_at?: string | null;
  pending_edit?: PendingEdit | null;

  category_id?: string;
  subcategory_id?: string | null;
  tags?: string[];
  orders_count?: number;
  listing_strength?: ListingStrengthReport | null;
  created_at?: string;
  updated_at?: string;
};

/** Paid time in front of other services. */
export type ServicePromotion = {
  service_id: string;
  /** "running", "paused" and "scheduled" are shown, anything else is not. */
  state: string;
  starts_at?: string | null;
  ends_at?: string | null;
  /** Stands still while the promotion is paused. */
  remaining_seconds?: number | null;
  /** Of the service's page, since the start. */
  views?: number | null;
};

export type Subcategory = {
  id: string;
  slug: string;
  name_ar: string;
  name_en: string;
  service_count?: number;
};

export type Category = Subcategory & {
  /** An emoji. */
  icon: string;
  subcategories: Subcategory[];
};

export type FavoriteTarget = 'service' | 'freelancer' | 'job';

/** A heart, with the thing that it stands on under the key of its type. */
export type Favorite = {
  id: string;
  target_type: FavoriteTarget;
  target_id: string;
  service?: ServiceCard | null;
  freelancer?: (PersonRef & { avg_rating: number; total_completed_orders: number }) | null;
  job?: {
    id: string;
    title: string;
    category: string;
    fixed_price?: number | null;
    budget_min?: number | null;
    budget_max?: number | null;
    client?: Omit<PersonRef, 'id'> & { id?: string };
  } | null;
};

export type SavedSearchFilters = {
  category_id?: string;
  subcategory_id?: string;
  sort_by?: string;
  min_price?: number;
  max_price?: number;
  budget_min?: number;
  budget_max?: number;
};

export type SavedSearch = {
  id: string;
  name: string | null;
  search_type: 'service' | 'job';
  query: string | null;
  filters: SavedSearchFilters | null;
  /** The daily e-mail of new matches. */
  is_active: boolean;
};
