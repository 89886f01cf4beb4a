import type { PendingEdit, Service } from '@/core/records/services';
import { alert } from '@/device/alerts';
import { tellImageAdded } from './tellImageAdded';

jest.mock('@/device/alerts');
beforeEach(() => jest.clearAllMocks());

test.each<[PendingEdit['state'], told: number]>([
  ['in_review', 1],
  // Its seller still has to send it, and would not after reading that it was sent.
  ['needs_edits', 0],
])('a new picture of a published service, whose edit is "%s" then', (state, told) => {
  const service = { status: 'active', pending_edit: { state } } as Service;
  tellImageAdded(service, service);
  expect(alert).toHaveBeenCalledTimes(told);
});

test('nobody reads that buyers will see the new picture of a paused service', () => {
  const service = { status: 'paused', pending_edit: { state: 'in_review' } } as Service;
  tellImageAdded(service, service);
  expect(alert).toHaveBeenCalledWith({ title: 'Sent for review' });
});
