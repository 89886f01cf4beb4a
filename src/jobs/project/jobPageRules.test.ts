import type { Job } from '@/core/records/projects';
import { ownerStep, standingPill, visitorStanding } from './jobPageRules';

const job = (known: Partial<Job>) => ({ status: 'open', proposal_count: 0, ...known }) as Job;
const AWAITING = { status: 'in_progress', awaiting_first_payment: true } as const;

test.each<[known: Partial<Job>, label: string | undefined]>([
  [{}, undefined],
  [{ status: undefined }, undefined],
  [{ ...AWAITING, status: 'pending_review' }, 'Under review'],
  [AWAITING, 'Seller chosen, awaiting payment'],
  [{ status: 'in_progress' }, 'Closed'],
])('everybody reads of %j: %s', (known, label) => {
  expect(standingPill(job(known), false)?.label).toBe(label);
});

test('who has just paid is not asked for the money again', () => {
  const paying = job({ ...AWAITING, proposal_count: 1, awaiting_payment_contract_id: 'c1' });
  expect(standingPill(paying, true)?.label).toBe('Confirming your payment');
  expect(ownerStep(paying, true)).toEqual({ kind: 'proposals', count: 1 });
});

test.each<[known: Partial<Job>, step: object | null]>([
  [{}, null],
  [{ proposal_count: 2 }, { kind: 'proposals', count: 2 }],
  // Those that were rejected or withdrawn can still be read.
  [
    { proposal_count: 0, proposals_received: 3 },
    { kind: 'proposals', count: 3 },
  ],
  [
    { ...AWAITING, proposal_count: 1 },
    { kind: 'proposals', count: 1 },
  ],
  [
    { ...AWAITING, proposal_count: 1, awaiting_payment_contract_id: 'c1' },
    { kind: 'pay', contractId: 'c1' },
  ],
  // There is no contract yet.
  [AWAITING, null],
  [{ status: 'in_progress' }, { kind: 'contracts' }],
])('its buyer is offered for %j: %j', (known, step) => {
  expect(ownerStep(job(known), false)).toEqual(step);
});

test.each<[known: Partial<Job>, sentNow: boolean, standing: object]>([
  [{}, false, { kind: 'free' }],
  [{ accepting_proposals: false }, false, { kind: 'full' }],
  [{ accepting_proposals: false }, true, { kind: 'sent' }],
  [
    { accepting_proposals: false, my_proposal: { id: 'p', status: 'shortlisted' } },
    true,
    { kind: 'applied', status: 'shortlisted', canWithdraw: true },
  ],
  [
    { my_proposal: { id: 'p', status: 'withdrawn' } },
    false,
    { kind: 'applied', status: 'withdrawn', canWithdraw: false },
  ],
])('a visitor of %j, having sent one just now: %s', (known, sentNow, standing) => {
  expect(visitorStanding(job(known), sentNow)).toEqual(standing);
});
