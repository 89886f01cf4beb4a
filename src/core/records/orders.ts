import type { UploadedFile } from './messages';
import type { PersonRef } from './people';
import type { CardSeller, RequirementQuestion } from './services';

export type OrderStatus =
  | 'pending'
  | 'pending_requirements'
  | 'in_progress'
  | 'revision_requested'
  | 'delivered'
  | 'completed'
  | 'cancelled'
  | 'disputed';

/** The ways to pay, as every payment-starting call names them. */
export type CheckoutProvider = 'qi_card' | 'zain_cash' | 'switch' | 'fib';

export type RequirementAnswer = { question: string; answer: string; files?: UploadedFile[] };

/** One order of a service. */
export type ServiceOrder = {
  id: string;
  /** Such as "NVL-XXXXXXXX"; without one "#" and the id's first 8 characters are shown. */
  public_ref?: string;
  /** "pending": not paid yet. */
  status: OrderStatus;
  client_id: string;
  freelancer_id: string;
  client: PersonRef | null;
  /** Null when the service was deleted. */
  service: {
    slug: string;
    title: string;
    thumbnail_url: string | null;
    freelancer?: CardSeller | null;
    requirement_questions?: RequirementQuestion[];
  } | null;
  service_id: string;
  /** The order's total. */
  price_paid: number;
  payment_provider: string | null;
  pay_by: string | null;
  /** False when an unpaid order may no longer be paid. */
  can_pay?: boolean;
  addons: { id: string; title_ar: string; title_en: string; price_iqd: number }[];
  delivery_days: number;
  /** 0: none left; negative: unlimited. */
  revisions_remaining: number;
  due_date: string | null;
  delivered_at: string | null;
  completed_at: string | null;
  created_at: string;
  updated_at: string;
  requirements: string | null;
  requirement_answers: RequirementAnswer[] | null;
  requirements_submitted_at: string | null;
  /** The buyer may still send order details. */
  brief_open: boolean;
  /** Set while staff look at the order. */
  frozen_at: string | null;
  cancellation_requested_by: OrderParty | null;
  cancellation_request_reason: string | null;
  cancellation_reason: string | null;
  has_reviewed: boolean;
  has_tipped: boolean;
  my_review_rating: number | null;
  my_review_visible_at: string | null;
};

/** The answers to actions may lack these, or have them empty: what is known already holds. */
export const LEFT_OUT_BY_ACTIONS = [
  'addons',
  'has_reviewed',
  'has_tipped',
  'my_review_rating',
  'my_review_visible_at',
  'service',
  'client',
] as const;
type LeftOutByActions = (typeof LEFT_OUT_BY_ACTIONS)[number];

/** What an action on an order answers: the order after it, some of it left out. */
export type OrderUpdate = Omit<ServiceOrder, LeftOutByActions> &
  Partial<Pick<ServiceOrder, LeftOutByActions>>;

export type Delivery = {
  id: string;
  /** 0 for the first delivery, n for the n-th revision. */
  revision_number: number;
  created_at: string;
  message: string;
  files: string[];
};

/** The two sides of an order, as cancellations and disputes name them. */
export type OrderParty = 'client' | 'freelancer';

/** A seller's request for more time that the buyer has not answered yet. */
export type ExtensionRequest = {
  id: string;
  extra_days: number;
  reason: string;
  /** The due date if the buyer agrees. */
  new_due_date: string;
  /** Without an answer it lapses then. */
  expires_at: string;
};

export type DisputeStatus =
  'open' | 'under_review' | 'resolved_refund' | 'resolved_release' | 'resolved_split' | 'cancelled';

export type DisputeReason = 'quality' | 'deadline' | 'communication' | 'not_as_described' | 'other';

/** The dispute of an order or of a milestone, with both sides' words. */
export type Dispute = {
  id: string;
  /** "cancelled": closed without a decision. */
  status: DisputeStatus;
  reason: DisputeReason;
  description: string;
  evidence_files?: string[];
  initiated_by: OrderParty;
  /** When absent: the side that did not open it. */
  respondent_role?: OrderParty;
  respondent_statement?: string | null;
  respondent_evidence_files?: string[];
  respondent_submitted_at: string | null;
  /** When absent: 48 hours after it was opened. */
  response_due_at: string | null;
  created_at: string;
  resolved_at: string | null;
  /** What staff noted on their decision. */
  resolution: string | null;
  /** What went back to the buyer. */
  split_refund_amount: number | null;
};
