import type { Contract, Milestone } from '@/core/records/projects';
import {
  buyerCancelLocked,
  type ContractRole,
  contractActions,
  contractRole,
  milestoneActions,
  milestoneBudget,
  milestoneWaitingOn,
  pressingMilestone,
} from './contractRules';

const milestone = (change: Partial<Milestone> = {}) =>
  ({
    id: 'm',
    order: 1,
    amount: 50_000,
    status: 'pending',
    escrow_status: null,
    ...change,
  }) as Milestone;
const contract = (change: Partial<Contract> = {}) =>
  ({
    status: 'active',
    client: { id: 'b' },
    freelancer: { id: 's' },
    total_amount: 100_000,
    milestones: [],
    ...change,
  }) as unknown as Contract;

it('knows the two parties, and nobody else', () => {
  const roles = ['b', 's', 'x', undefined].map((id) => contractRole(contract(), id));
  expect(roles).toEqual(['client', 'freelancer', null, null]);
});

const IN_WORK = milestone({ status: 'in_progress', escrow_status: 'funded' });
const DISPUTED = milestone({ status: 'disputed', escrow_status: 'disputed' });
const FUNDED = milestone({ escrow_status: 'funded' });

it.each<[ContractRole, Partial<Contract>, string[]]>([
  ['client', { milestones: [FUNDED] }, ['add_milestones', 'cancel']],
  ['client', { milestones: [IN_WORK] }, ['add_milestones']],
  ['client', { milestones: [DISPUTED] }, ['add_milestones']],
  ['freelancer', { milestones: [IN_WORK] }, ['cancel']],
  ['freelancer', { milestones: [DISPUTED] }, []],
  ['client', { status: 'completed' }, []],
  [null, {}, []],
])('%s, %j: may %j', (role, change, actions) => {
  expect(contractActions(role, contract(change))).toEqual(actions);
});

it('locks the buyer in only by work that is paid for and begun', () => {
  expect(
    buyerCancelLocked(contract({ milestones: [FUNDED, { ...IN_WORK, escrow_status: null }] })),
  ).toBe(false);
  expect(buyerCancelLocked(contract({ milestones: [{ ...IN_WORK, status: 'submitted' }] }))).toBe(
    true,
  );
});

// From the two states alone, then by the server's own list.
it.each<[Partial<Milestone>, string[], string[]]>([
  [{}, ['fund', 'delete'], []],
  [{ pending_escrow_id: 'e' }, ['fund', 'cancel_pending_escrow', 'delete'], []],
  [{ escrow_status: 'pending', pending_escrow_id: 'e' }, ['fund', 'cancel_pending_escrow'], []],
  [{ escrow_status: 'refunded' }, ['fund'], []],
  [{ escrow_status: 'funded' }, ['dispute'], ['start', 'dispute']],
  [{ status: 'in_progress', escrow_status: 'funded' }, ['dispute'], ['submit', 'dispute']],
  [{ status: 'submitted', escrow_status: 'funded' }, ['review', 'dispute'], ['dispute']],
  [{ status: 'revision_requested' }, [], ['submit']],
  [{ status: 'paid', escrow_status: 'released' }, [], []],
  [{ escrow_status: 'gone' as never, available_actions: ['fund'] }, [], []],
  [{ available_actions: [] }, ['delete'], []],
  [{ available_actions: ['late_cancel'], escrow_status: 'funded' }, [], []],
  [
    { available_actions: ['start'], escrow_status: 'funded', pending_escrow_id: 'e' },
    [],
    ['start'],
  ],
  [{ available_actions: ['request_revision'], status: 'submitted' }, ['review'], []],
])('%j: the buyer %j, the seller %j', (change, buyers, sellers) => {
  expect(milestoneActions('client', 'active', milestone(change))).toEqual(buyers);
  expect(milestoneActions('freelancer', 'active', milestone(change))).toEqual(sellers);
  expect(milestoneActions('client', 'paused', milestone(change))).toEqual([]);
  expect(milestoneActions(null, 'active', milestone(change))).toEqual([]);
});

it.each<[Partial<Milestone>, string | null, string | null]>([
  [{}, null, 'buyer_funding'],
  [{ escrow_status: 'funded' }, 'seller_start', null],
  [{ status: 'revision_requested' }, 'seller_work', null],
  [{ status: 'submitted' }, null, 'buyer_review'],
  [{ status: 'disputed' }, 'decision', 'decision'],
  [{ status: 'paid' }, null, null],
])('%j: the buyer waits for %s, the seller for %s', (change, buyer, seller) => {
  const one = milestone(change);
  expect(milestoneWaitingOn('client', one, 'active')).toBe(buyer);
  expect(milestoneWaitingOn('freelancer', one, 'active')).toBe(seller);
  expect(milestoneWaitingOn(null, one, 'active')).toBe(buyer ?? seller);
  expect(milestoneWaitingOn('client', one, 'completed')).toBeNull();
});

const LATE = { ...IN_WORK, days_overdue: 2 };
const HANDED_IN = milestone({ status: 'submitted', escrow_status: 'funded' });
const RETURNED = { ...IN_WORK, status: 'revision_requested' } as Milestone;
const PAID = milestone({ status: 'paid', escrow_status: 'released' });
const REFUNDED = milestone({ escrow_status: 'refunded' });

it.each<[string, Milestone[], string | undefined, string | undefined]>([
  ['the first is paid for', [FUNDED, milestone()], 'start 1', 'start 1'],
  ['the next waits for money', [PAID, milestone()], 'funding 2', 'funding 2'],
  ['the next can wait for its money', [IN_WORK, milestone()], 'work 1', 'work 1'],
  ['one is late', [PAID, LATE, milestone()], 'late 2', 'late 2'],
  ['one is late, one handed in', [LATE, HANDED_IN], 'review 2', 'late 1'],
  ['one is in dispute, one to be begun', [FUNDED, DISPUTED], 'dispute 2', 'dispute 2'],
  ['one came back, one is handed in', [RETURNED, HANDED_IN], 'review 2', 'revision 1'],
  ['all are paid', [PAID], undefined, undefined],
  ['the money for one came back', [PAID, REFUNDED], undefined, undefined],
])('%s: what presses the buyer and the seller', (_case, milestones, buyers, sellers) => {
  const one = contract({ milestones: milestones.map((each, order) => ({ ...each, order })) });
  const seen = (side: 'client' | 'freelancer') => {
    const found = pressingMilestone(one, side);
    return found ? `${found.standing} ${found.number}` : undefined;
  };
  expect([seen('client'), seen('freelancer')]).toEqual([buyers, sellers]);
  expect(pressingMilestone({ ...one, status: 'completed' }, 'client')).toBeNull();
});

it('finds what is free, and out of what a new milestone can be paid', () => {
  const milestones = [
    milestone({ id: 'late', order: 3, amount: 20_000 }),
    milestone({ id: 'early', order: 2, amount: 20_000 }),
    milestone({ id: 'being paid', escrow_status: 'pending', amount: 30_000 }),
  ];
  const { unallocated, sources } = milestoneBudget(contract({ milestones }));
  expect([unallocated, ...sources.map(({ id }) => id)]).toEqual([30_000, 'early', 'late']);
  expect(milestoneBudget(contract({ milestones, total_amount: 10 })).unallocated).toBe(0);
});
