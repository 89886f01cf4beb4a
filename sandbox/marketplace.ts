/** What the marketplace keeps: the rows behind services, reviews, orders, projects and contracts. */
import type {
  Delivery,
  Dispute,
  ExtensionRequest,
  OrderStatus,
  ServiceOrder,
} from '@/core/records/orders';
import type {
  Contract,
  Job,
  JobStatus,
  Milestone,
  MilestoneStatus,
  Proposal,
} from '@/core/records/projects';
import type { Category, FavoriteTarget, SavedSearch, Service } from '@/core/records/services';
import { type Account, accounts, defineTable, type World } from './world';

export type CategoryRow = Omit<Category, 'service_count'>;

export const categories = defineTable<CategoryRow>('categories', { keys: ['slug'] });

/** What buyers see of a published service only once the reviewers have approved it. */
export type ReviewedContent = Pick<
  ServiceRow,
  | 'title'
  | 'description'
  | 'category_id'
  | 'subcategory_id'
  | 'packages'
  | 'requirement_questions'
  | 'images'
>;

/** A service as it is stored; the seller and the cover are put in when it goes out. */
export interface ServiceRow
  extends Omit<Service, 'freelancer' | 'thumbnail_url' | 'listing_strength'> {
  freelancer_id: string;
  category_id: string;
  subcategory_id: string | null;
  tags: string[];
  orders_count: number;
  is_promoted: boolean;
  created_at: string;
  updated_at: string;
  /** When buyers first saw it. */
  published_at: string | null;
  submitted_for_review_at: string | null;
  /** What an edit of the published version changes; the rest of the row is what buyers see. */
  proposed: Partial<ReviewedContent> | null;
  /** Whether the seller changed anything after the reviewers' last request. */
  edited_since_request: boolean;
}

export const services = defineTable<ServiceRow>('services', {
  keys: ['slug'],
  make: (world, slug) => newService(world, { slug }),
});

export function newService(
  world: World,
  given: Partial<ServiceRow> & { slug: string },
): ServiceRow {
  const seller = accounts(world).find((one) => one.email === 'seller@nuvel.test');
  const category = categories(world).all()[0];
  return {
    id: world.id(),
    title: given.slug,
    description: '',
    status: 'active',
    images: [],
    avg_rating: 0,
    reviews_count: 0,
    completed_orders_count: 0,
    at_capacity: false,
    packages: [],
    addons: [],
    faq: [],
    deliverables: null,
    requirement_questions: [],
    rejection_reason: null,
    revision_note: null,
    revision_due_at: null,
    revision_archived_at: null,
    review_history: [],
    pending_edit: null,
    freelancer_id: seller?.id ?? '',
    category_id: category?.id ?? '',
    subcategory_id: null,
    tags: [],
    orders_count: 0,
    is_promoted: false,
    created_at: world.iso(),
    updated_at: world.iso(),
    published_at: world.iso(),
    submitted_for_review_at: null,
    proposed: null,
    edited_since_request: false,
    ...given,
  };
}

/** Old addresses of services: the id is the slug that once was. */
export const slugRedirects = defineTable<{ id: string; slug: string }>('slug_redirects');

export const serviceViews = defineTable<{
  id: string;
  service_id: string;
  viewer_id: string | null;
  source: string;
  at: string;
}>('service_views');

export interface PortfolioRow {
  id: string;
  user_id: string;
  /** Its position in the seller's own order. */
  place: number;
  title_ar: string;
  title_en: string;
  description_ar: string | null;
  description_en: string | null;
  category_id: string | null;
  service_id: string | null;
  tools: string[];
  media_url: string | null;
  images: string[];
}

export const portfolioItems = defineTable<PortfolioRow>('portfolio');

export interface ReviewRow {
  id: string;
  /** The side on which the reviewed person stood. */
  role: 'seller' | 'buyer';
  reviewer_id: string;
  reviewee_id: string;
  service_id: string | null;
  order_id: string | null;
  contract_id: string | null;
  rating: number;
  comment: string | null;
  created_at: string;
  edited_at: string | null;
  reviewee_response: string | null;
  responded_at: string | null;
  /** Public from then on. */
  visible_at: string;
  /** For the staff alone. */
  private_feedback?: string | null;
  /** Of communication, quality, professionalism and timeliness. */
  details?: Record<string, number | null>;
}

export const reviews = defineTable<ReviewRow>('reviews');

export interface BlockRow {
  id: string;
  blocker_id: string;
  blocked_id: string;
  reason: string | null;
  created_at: string;
}

export const blocks = defineTable<BlockRow>('blocks');

export const hasBlocked = (world: World, blocker: Account | null, otherId: string) =>
  blocker !== null &&
  blocks(world).find((one) => one.blocker_id === blocker.id && one.blocked_id === otherId) !==
    undefined;

/** Neither may start a chat with the other, whoever of them set the block. */
export const areApart = (world: World, one: Account, other: Account) =>
  hasBlocked(world, one, other.id) || hasBlocked(world, other, one.id);

export const favorites = defineTable<{
  id: string;
  user_id: string;
  target_type: FavoriteTarget;
  target_id: string;
}>('favorites');

export const savedSearches = defineTable<SavedSearch & { user_id: string }>('saved_searches');

/** An order; both people and the service are put in when it goes out. */
export interface OrderRow
  extends Omit<
    ServiceOrder,
    'client' | 'service' | 'has_reviewed' | 'my_review_rating' | 'my_review_visible_at'
  > {
  public_ref: string;
  package_id: string | null;
  /** An unpaid order is called off then; null holds it for good. */
  held_until: string | null;
  paid_at: string | null;
  deliveries: Delivery[];
}

export const orders = defineTable<OrderRow>('orders', { keys: ['public_ref'] });

export interface ExtensionRow extends ExtensionRequest {
  order_id: string;
  state: 'open' | 'accepted' | 'declined' | 'lapsed';
}

export const extensions = defineTable<ExtensionRow>('extensions');

export interface DisputeRow extends Dispute {
  order_id: string | null;
  milestone_id: string | null;
  /** Where the order or milestone goes on when nothing is decided. */
  status_before: OrderStatus | MilestoneStatus;
}

export const disputes = defineTable<DisputeRow>('disputes');

export interface JobRow
  extends Omit<
    Job,
    | 'client'
    | 'client_record'
    | 'my_proposal'
    | 'proposal_count'
    | 'proposals_received'
    | 'can_edit'
    | 'excerpt'
    | 'warnings'
  > {
  client_id: string;
  /** When its buyer last showed that somebody is still wanted. */
  wanted_at: string;
  /** When the buyer was asked whether that is still so; null until then. */
  asked_at: string | null;
  /** What the project returns to when nobody pays for the hire; null while nobody is being hired. */
  status_before_hire: JobStatus | null;
  close_reason: string | null;
  close_note: string | null;
}

export const jobs = defineTable<JobRow>('jobs', { make: (world, id) => newJob(world, { id }) });

export const newJob = (world: World, given: Partial<JobRow> = {}): JobRow => ({
  id: world.id(),
  client_id: accounts(world).find((one) => one.email === 'buyer@nuvel.test')?.id ?? '',
  title: '',
  description: '',
  category: categories(world).all()[0]?.name_en ?? '',
  status: 'open',
  fixed_price: null,
  budget_min: null,
  budget_max: null,
  experience_level: null,
  duration: null,
  deliverable_quantity: null,
  deliverable_unit: null,
  purpose: null,
  deadline: null,
  delivery_days: null,
  skills_required: [],
  screening_questions: null,
  clarifications: [],
  attachments: [],
  created_at: world.iso(),
  published_at: world.iso(),
  view_count: 0,
  awaiting_first_payment: false,
  awaiting_payment_contract_id: null,
  changes_requested: null,
  wanted_at: given.published_at ?? world.iso(),
  asked_at: null,
  status_before_hire: null,
  close_reason: null,
  close_note: null,
  ...given,
});

export interface ProposalRow extends Omit<Proposal, 'job' | 'freelancer' | 'category_match'> {
  job_id: string;
  freelancer_id: string;
}

export const proposals = defineTable<ProposalRow>('proposals');

export interface ContractRow
  extends Omit<
    Contract,
    'client' | 'freelancer' | 'job' | 'milestone_count' | 'completed_milestones'
  > {
  public_ref: string;
  client_id: string;
  freelancer_id: string;
  job_id: string;
  milestones: Milestone[];
}

export const contracts = defineTable<ContractRow>('contracts', { keys: ['public_ref'] });

export function milestoneBehind(world: World, id: string | null) {
  const contract = contracts(world).find((one) => one.milestones.some((step) => step.id === id));
  const milestone = contract?.milestones.find((step) => step.id === id);
  return contract && milestone ? { contract, milestone } : null;
}
