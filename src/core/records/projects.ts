import type { PersonRef } from './people';

export type JobStatus =
  'draft' | 'pending_review' | 'open' | 'in_progress' | 'completed' | 'closed' | 'cancelled';

export type ProjectDuration =
  'less_than_1_week' | '1_to_4_weeks' | '1_to_3_months' | '3_to_6_months' | 'more_than_6_months';

export type ExperienceLevel = 'entry' | 'intermediate' | 'expert';

export type JobAttachment = {
  url: string;
  filename: string;
  size_bytes?: number;
  mime_type?: string;
  thumb_url?: string;
};

export type JobClarification = { text: string; created_at: string; after_hire: boolean };

/** The server's words in both languages. */
export type BilingualMessage = { message_ar: string; message_en: string };

/** What a check of a draft finds. */
export type BilingualFinding = { severity?: string; ar: string; en: string };

/** A posted project. */
export type Job = {
  id: string;
  title: string;
  description: string;
  excerpt?: string;
  /** English name of a service category. */
  category: string;
  status: JobStatus;
  fixed_price: number | null;
  budget_min: number | null;
  budget_max: number | null;
  experience_level: ExperienceLevel | null;
  duration: ProjectDuration | null;
  deliverable_quantity?: number | null;
  deliverable_unit?: string | null;
  purpose?: string | null;
  /** The brief holds either a date or a number of days. */
  deadline: string | null;
  delivery_days: number | null;
  skills_required: string[];
  screening_questions: string[] | null;
  clarifications: JobClarification[];
  attachments: JobAttachment[];
  created_at: string;
  published_at: string | null;
  view_count: number;
  proposal_count: number;
  proposals_received: number;
  /** True when absent. */
  accepting_proposals?: boolean;
  awaiting_first_payment: boolean;
  awaiting_payment_contract_id: string | null;
  changes_requested: BilingualMessage | null;
  can_edit: boolean;
  /** The viewer's own. */
  my_proposal?: Pick<Proposal, 'id' | 'status'> | null;
  /** Null once the account is gone. */
  client: (PersonRef & { avg_rating?: number; created_at?: string; total_spent?: number }) | null;
  client_record?: { paid_hires: number; projects_posted: number };
  /** About the budget; in the answers of posting and editing only. */
  warnings?: BilingualMessage[];
};

export type ProposalStatus = 'pending' | 'shortlisted' | 'accepted' | 'rejected' | 'withdrawn';

/** A seller's bid on a project. */
export type Proposal = {
  id: string;
  status: ProposalStatus;
  bid_amount: number;
  /** The seller's own words. */
  estimated_duration: string | null;
  cover_letter: string;
  screening_answers: string[];
  attachments: string[];
  submitted_at: string;
  updated_at: string;
  viewed_at: string | null;
  update_requested_at: string | null;
  invited: boolean;
  category_match: boolean;
  job: { id: string; title: string; status: JobStatus };
  freelancer: PersonRef & { avg_rating: number; jobs_completed: number | null };
};

export type ContractStatus =
  'pending' | 'active' | 'pending_payment' | 'paused' | 'completed' | 'cancelled' | 'disputed';

export type MilestoneStatus =
  'pending' | 'in_progress' | 'submitted' | 'revision_requested' | 'approved' | 'paid' | 'disputed';

export type EscrowStatus = 'pending' | 'funded' | 'released' | 'refunded' | 'disputed';

export type MilestoneAction =
  'fund' | 'start' | 'submit' | 'approve' | 'request_revision' | 'dispute' | 'late_cancel';

export type Milestone = {
  id: string;
  title: string;
  description: string | null;
  amount: number;
  order: number;
  status: MilestoneStatus;
  /** Null before any funding. */
  escrow_status: EscrowStatus | null;
  /** A payment that was started and not finished. */
  pending_escrow_id: string | null;
  /** What the viewer may do now; when absent it follows from the two states. */
  available_actions?: MilestoneAction[];
  blocked_reason: { ar: string; en: string } | null;
  due_date: string | null;
  days_overdue: number | null;
  late_cancel_reason: string | null;
  late_cancel_available_at: string | null;
  submission_note: string | null;
  deliverables?: string[] | null;
  feedback: string | null;
  /** When submitted work is approved by itself. */
  auto_release_at: string | null;
  revisions_left?: number;
};

export type Contract = {
  id: string;
  title: string;
  public_ref?: string;
  status: ContractStatus;
  /** Set on an "active" contract that waits for its funding. */
  awaiting_funding: boolean;
  /** Null once the account is gone, like the next one. */
  client: PersonRef | null;
  freelancer: PersonRef | null;
  total_amount: number;
  amount_paid: number;
  started_at: string;
  deadline: string | null;
  frozen_at: string | null;
  job: { id: string; title: string } | null;
  /** Detail only. */
  milestones?: Milestone[];
  /** Rows of lists only, like the next one. */
  milestone_count?: number;
  completed_milestones?: number;
};

/** Extra work proposed on an active contract. */
export type ScopeChange = {
  id: string;
  title: string;
  amount: number;
  description: string | null;
  status: 'pending' | 'accepted' | 'declined' | 'withdrawn';
  proposed_by_role: 'client' | 'freelancer';
  /** After the platform's fee. */
  seller_receives: number;
  platform_fee_percent: number;
  total_before: number | null;
  total_after: number | null;
  decline_reason: string | null;
};

/** The older form of asking sellers for offers. */
export type BuyerRequest = {
  id: string;
  title: string;
  description: string;
  status: 'open' | 'filled' | 'expired' | 'cancelled';
  budget_min: number;
  budget_max: number;
  delivery_days: number;
  offer_count: number;
  client_id: string;
  expires_at: string;
};

export type BuyerRequestOffer = {
  id: string;
  status: 'pending' | 'accepted' | 'rejected';
  freelancer: (Omit<PersonRef, 'id'> & { id?: string; avg_rating: number }) | null;
  price: number;
  delivery_days: number;
  message: string;
  service: { slug: string; title: string } | null;
  created_at: string;
};
