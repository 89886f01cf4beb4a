/** Two people may act in the same second. One wins, and the other reads here what came first. */
import type { Milestone, MilestoneStatus, ScopeChange } from '@/core/records/projects';
import type { ContractRow } from '../marketplace';
import { refuse } from '../refusals';

type Words = readonly [ar: string, en: string];

/**
 * Partial on purpose: contractOver meets any status missing here with ON_HOLD, so a newly added
 * status would read as on hold until it gets its own words.
 */
const CONTRACT: Partial<Record<ContractRow['status'], Words>> = {
  cancelled: ['أُلغي هذا العقد.', 'This contract was cancelled.'],
  completed: ['اكتمل هذا العقد.', 'This contract is complete.'],
};
const ON_HOLD: Words = [
  'هذا العقد متوقف حتى يراجعه فريق نوفيل.',
  'This contract is on hold until the Nuvel team has looked at it.',
];

// Without titles: the app tells the languages of an answer apart by its letters.
const WORK: Partial<Record<MilestoneStatus, Words>> = {
  in_progress: ['بدأ البائع العمل على المرحلة.', 'The seller has started on the milestone.'],
  submitted: ['سلّم البائع عمل المرحلة.', 'The seller has handed in the milestone.'],
  revision_requested: [
    'طلب المشتري تعديلاً على المرحلة.',
    'The buyer has asked for changes to the milestone.',
  ],
  disputed: ['فُتح نزاع على المرحلة.', 'A dispute was opened on the milestone.'],
  paid: ['اعتُمدت المرحلة وحُرّر مبلغها.', 'The milestone was approved, and its money released.'],
};
/**
 * Keyed by escrow_status rather than by status, and asked only when WORK has no words for the
 * milestone.
 */
const MONEY: Record<string, Words> = {
  funded: ['موّل المشتري المرحلة.', 'The buyer has funded the milestone.'],
  pending: ['يجري الدفع للمرحلة الآن.', 'The milestone is being paid for right now.'],
};
const UNPAID: Words = ['المرحلة غير ممولة.', 'The milestone is not funded.'];

/**
 * A full Record, unlike the tables above: the type checker demands words for every status of a
 * proposal, so proposalAnswered needs no fallback.
 */
const PROPOSAL: Record<ScopeChange['status'], Words> = {
  pending: ['ينتظر عرض السعر رد المشتري.', 'The proposal waits for the buyer.'],
  accepted: ['قبل المشتري عرض السعر.', 'The buyer has accepted the proposal.'],
  declined: ['رفض المشتري عرض السعر.', 'The buyer has declined the proposal.'],
  withdrawn: ['سحب البائع عرض السعر.', 'The seller has withdrawn the proposal.'],
};

/**
 * Builds the 409 and returns it without throwing; the same holds for the three functions below.
 */
const tell = ([ar, en]: Words) => refuse(409, ar, en);

export const contractOver = ({ status }: ContractRow) => tell(CONTRACT[status] ?? ON_HOLD);

/**
 * The order of the lookups matters. A submitted milestone that is also funded says that the work
 * was handed in, because the work went further than the money. Only a status without words in WORK
 * lets the escrow speak, and with no match there either the milestone counts as not funded.
 */
export const milestoneMoved = ({ status, escrow_status }: Milestone) =>
  tell(WORK[status] ?? MONEY[escrow_status ?? ''] ?? UNPAID);

export const proposalAnswered = ({ status }: Pick<ScopeChange, 'status'>) => tell(PROPOSAL[status]);
