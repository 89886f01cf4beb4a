import type { Contract, Milestone } from '@/core/records/projects';
import { budgetError, sourceNote, splitFor } from './milestoneSplit';

const untouched = (id: string, order: number, amount: number) =>
  ({ id, order, amount, title: id, status: 'pending', escrow_status: null }) as Milestone;

/** 40,000 IQD of it are free. */
const contract = (milestones: Milestone[]) =>
  ({
    total_amount: 40_000 + milestones.reduce((sum, one) => sum + one.amount, 0),
    milestones,
  }) as Contract;

const PAID = { ...untouched('Paid', 1, 90_000), escrow_status: 'funded' } as Milestone;
const TWO = contract([untouched('Second', 3, 60_000), PAID, untouched('First', 2, 20_000)]);

it.each([
  [40_000, null, null],
  [55_000, null, '15,000 IQD comes out of "First", which keeps 5,000 IQD.'],
  [60_000, null, 'The new milestone replaces "First" entirely.'],
  [
    55_001,
    'That would leave "First" with 4,999 IQD, below the 5,000 IQD minimum for a milestone.',
    null,
  ],
  [60_001, 'That is more than is available (60,000 IQD).', null],
])('%i IQD: %s, %s', (amount, error, note) => {
  const split = splitFor(TWO, amount, null);
  expect(budgetError(split)).toBe(error);
  expect(sourceNote(split)?.replace(/[\u2068\u2069]/g, '') ?? null).toBe(note);
});

it('keeps the chosen milestone for as long as it is offered', () => {
  expect(splitFor(TWO, 50_000, 'Second').source?.id).toBe('Second');
  expect(splitFor(contract([untouched('First', 2, 20_000)]), 50_000, 'Second').source?.id).toBe(
    'First',
  );
});

it('has nothing to take from where all is paid for or begun', () => {
  expect(budgetError(splitFor(contract([PAID]), 41_000, null))).toMatch(/^Only 40,000 IQD is not/);
});
