import type { OrderParty } from '@/core/records/orders';
import type { Contract, EscrowStatus, Milestone, MilestoneStatus } from '@/core/records/projects';

/** Null for whoever is no party of the contract. */
export type ContractRole = OrderParty | null;
export type ContractAction = 'add_milestones' | 'cancel';
/** The buyer's button for work that was handed in leads to both answers. */
export type CardAction =
  'fund' | 'cancel_pending_escrow' | 'delete' | 'review' | 'start' | 'submit' | 'dispute';
export type Awaited =
  'buyer_funding' | 'seller_start' | 'seller_work' | 'buyer_review' | 'decision';

const ESCROW_STATES: ReadonlySet<string> = new Set<EscrowStatus>([
  'pending',
  'funded',
  'released',
  'refunded',
  'disputed',
]);
const WORK_STATES: ReadonlySet<string> = new Set<MilestoneStatus>([
  'in_progress',
  'submitted',
  'revision_requested',
]);
const RETURNED_TO_SELLER: ReadonlySet<string> = new Set<MilestoneStatus>([
  'in_progress',
  'revision_requested',
]);

const isFunded = ({ escrow_status }: Pick<Milestone, 'escrow_status'>) =>
  escrow_status === 'funded';

/** Nothing was ever paid for it, and nobody has begun. */
const isUntouched = ({ status, escrow_status }: Pick<Milestone, 'status' | 'escrow_status'>) =>
  status === 'pending' && !escrow_status;

export function contractRole(
  { client, freelancer }: Pick<Contract, 'client' | 'freelancer'>,
  userId: string | undefined,
): ContractRole {
  if (!userId) return null;
  if (client?.id === userId) return 'client';
  return freelancer?.id === userId ? 'freelancer' : null;
}

/** The seller has begun work that is paid for: the buyer can't call the contract off alone. */
export const buyerCancelLocked = ({ milestones = [] }: Pick<Contract, 'milestones'>) =>
  milestones.some((one) => isFunded(one) && WORK_STATES.has(one.status));

export const hasDispute = ({ milestones = [] }: Pick<Contract, 'milestones'>) =>
  milestones.some((one) => one.escrow_status === 'disputed');

export function contractActions(
  role: ContractRole,
  contract: Pick<Contract, 'status' | 'milestones'>,
): ContractAction[] {
  if (!role || contract.status !== 'active') return [];
  const buying = role === 'client';
  return onlyOpen<ContractAction>([
    ['add_milestones', buying],
    ['cancel', !hasDispute(contract) && !(buying && buyerCancelLocked(contract))],
  ]);
}

const onlyOpen = <Action>(actions: [Action, boolean][]): Action[] =>
  actions.filter(([, isOpen]) => isOpen).map(([action]) => action);

type ActedOn = Pick<
  Milestone,
  'status' | 'escrow_status' | 'pending_escrow_id' | 'available_actions'
>;

/** What a card offers, the main action first. The server's own list decides where it sends one. */
export function milestoneActions(
  role: ContractRole,
  contractStatus: Contract['status'],
  milestone: ActedOn,
): CardAction[] {
  const { status, escrow_status, available_actions: told } = milestone;
  if (!role || contractStatus !== 'active') return [];
  if (escrow_status && !ESCROW_STATES.has(escrow_status)) return [];

  const isOpen: Record<Exclude<CardAction, 'cancel_pending_escrow' | 'delete'>, boolean> = told
    ? {
        fund: told.includes('fund'),
        review: told.includes('approve') || told.includes('request_revision'),
        start: told.includes('start'),
        submit: told.includes('submit'),
        dispute: told.includes('dispute'),
      }
    : {
        fund: status === 'pending' && !isFunded(milestone),
        review: status === 'submitted',
        start: status === 'pending' && isFunded(milestone),
        submit: RETURNED_TO_SELLER.has(status),
        dispute: isFunded(milestone) && (status === 'pending' || WORK_STATES.has(status)),
      };
  const buyers: [CardAction, boolean][] = [
    ['fund', isOpen.fund],
    ['cancel_pending_escrow', isOpen.fund && Boolean(milestone.pending_escrow_id)],
    ['delete', isUntouched(milestone)],
    ['review', isOpen.review],
  ];
  const sellers: [CardAction, boolean][] = [
    ['start', isOpen.start],
    ['submit', isOpen.submit],
  ];
  return onlyOpen([...(role === 'client' ? buyers : sellers), ['dispute', isOpen.dispute]]);
}

/** Whose move it is, for the one who waits. */
export function milestoneWaitingOn(
  role: ContractRole,
  milestone: Pick<Milestone, 'status' | 'escrow_status'>,
  contractStatus: Contract['status'],
): Awaited | null {
  if (contractStatus !== 'active') return null;
  if (milestone.status === 'disputed') return 'decision';
  const [awaited, mover] = nextMove(milestone);
  return mover === role ? null : awaited;
}

function nextMove(
  milestone: Pick<Milestone, 'status' | 'escrow_status'>,
): [Awaited, OrderParty] | [null, null] {
  if (milestone.status === 'pending') {
    return isFunded(milestone) ? ['seller_start', 'freelancer'] : ['buyer_funding', 'client'];
  }
  if (RETURNED_TO_SELLER.has(milestone.status)) return ['seller_work', 'freelancer'];
  return milestone.status === 'submitted' ? ['buyer_review', 'client'] : [null, null];
}

/** How a milestone that isn't over stands, for a look at its contract. */
type Standing = 'late' | 'dispute' | 'revision' | 'start' | 'review' | 'work' | 'funding';

/** The most pressing first. While work goes on, nobody has to pay for what comes after it. */
const PRESSING: Record<OrderParty, readonly Standing[]> = {
  client: ['review', 'late', 'dispute', 'start', 'revision', 'work', 'funding'],
  freelancer: ['late', 'dispute', 'revision', 'start', 'review', 'work', 'funding'],
};

type Stood = Pick<Milestone, 'status' | 'escrow_status' | 'days_overdue'>;

function standingOf(milestone: Stood): Standing | null {
  const { status, escrow_status, days_overdue } = milestone;
  if (escrow_status === 'disputed') return 'dispute';
  if (status === 'submitted') return 'review';
  if (status === 'pending' && !isFunded(milestone)) {
    // A dispute gave the buyer the money back: nobody urges them to pay once more.
    return escrow_status === 'refunded' ? null : 'funding';
  }
  if (status !== 'pending' && !RETURNED_TO_SELLER.has(status)) return null;
  if (days_overdue != null) return 'late';
  if (status === 'pending') return 'start';
  return status === 'revision_requested' ? 'revision' : 'work';
}

/** What a running contract is about now, for one side; `number` as the milestones stand below each other. */
export function pressingMilestone(
  { status, milestones = [] }: Pick<Contract, 'status' | 'milestones'>,
  side: OrderParty,
): { standing: Standing; milestone: Milestone; number: number } | null {
  if (status !== 'active') return null;
  const standings = inOrder(milestones).map((milestone, index) => ({
    standing: standingOf(milestone),
    milestone,
    number: index + 1,
  }));
  for (const standing of PRESSING[side]) {
    const first = standings.find((one) => one.standing === standing);
    if (first) return { ...first, standing };
  }
  return null;
}

/** Work that waits for the buyer's word, and when the money goes out without it; null for none. */
export function awaitedReview({
  status,
  frozen_at,
  milestones = [],
}: Pick<Contract, 'status' | 'frozen_at' | 'milestones'>): { until: string | null } | null {
  const handedIn = milestones.filter((one) => one.status === 'submitted');
  if (status !== 'active' || handedIn.length === 0) return null;
  // While staff look at the contract nothing is approved by itself.
  const dates = frozen_at ? [] : handedIn.flatMap((one) => one.auto_release_at ?? []);
  return { until: dates.sort()[0] ?? null };
}

/** Less was paid out than the released milestones hold: a dispute gave each side a share. */
export function hasSplit({
  amount_paid,
  milestones = [],
}: Pick<Contract, 'amount_paid' | 'milestones'>): boolean {
  const released = milestones.filter(({ escrow_status }) => escrow_status === 'released');
  return amount_paid < released.reduce((sum, { amount }) => sum + amount, 0);
}

/** What of the total no milestone holds, and those out of which a new one can take the rest. */
export function milestoneBudget({
  total_amount,
  milestones = [],
}: Pick<Contract, 'total_amount' | 'milestones'>): { unallocated: number; sources: Milestone[] } {
  const allocated = milestones.reduce((sum, { amount }) => sum + amount, 0);
  return {
    unallocated: Math.max(0, total_amount - allocated),
    sources: inOrder(milestones.filter(isUntouched)),
  };
}

export const inOrder = (milestones: readonly Milestone[]): Milestone[] =>
  [...milestones].sort((a, b) => a.order - b.order);
