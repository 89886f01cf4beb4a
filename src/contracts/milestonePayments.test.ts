import type { Contract, Milestone } from '@/core/records/projects';
import { milestonePaidId } from './milestonePayments';

test('the payment of each milestone has a name of its own, which the first payment does not change', () => {
  const milestones = [
    { id: 'b', order: 2 },
    { id: 'a', order: 1 },
  ] as Milestone[];
  for (const awaiting_funding of [true, false]) {
    const contract = { awaiting_funding, job: { id: 'j' }, milestones } as Contract;
    const names = milestones.map((one) => milestonePaidId(contract, one));
    expect(names).toEqual(['milestone/b', 'hire/j']);
  }
});
