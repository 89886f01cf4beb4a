import { notePaymentBegun } from '@/checkout/begunPayments';
import type { User } from '@/core/records/account';
import type { Contract, Milestone } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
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

test('a payment that is being confirmed is still known once the milestones before it are deleted', async () => {
  useAuthStore.setState({ user: { id: 'me' } as User });
  const second = { id: 'c', order: 2 } as Milestone;
  const contract = { job: { id: 'j' }, milestones: [{ id: 'a', order: 1 }, second] } as Contract;
  const paidId = milestonePaidId(contract, second);
  await notePaymentBegun({ paidId });
  expect(milestonePaidId({ ...contract, milestones: [second] }, second)).toBe(paidId);
});
