import type { OrderUpdate, ServiceOrder } from '@/core/records/orders';
import { mergeOrderUpdate } from './orderUpdate';

const current = {
  id: 'one',
  status: 'delivered',
  requirements: 'A logo',
  addons: [{ id: 'a' }],
  has_reviewed: true,
  service: { title: 'Logo' },
  client: { id: 'buyer' },
} as unknown as ServiceOrder;

const merged = (answer: object) => mergeOrderUpdate(current, answer as OrderUpdate);

test('an answer that leaves things out keeps what is known, and nothing else', () => {
  expect(merged({ id: 'one', status: 'completed', addons: [] })).toMatchObject({
    status: 'completed',
    addons: [{ id: 'a' }],
    has_reviewed: true,
    service: { title: 'Logo' },
    client: { id: 'buyer' },
  });
  expect(merged({ id: 'one' })).not.toHaveProperty('requirements');
});

test('what the answer says counts, also when it says no', () => {
  expect(merged({ id: 'one', has_reviewed: false, service: null })).toMatchObject({
    has_reviewed: false,
    service: { title: 'Logo' },
  });
  expect(merged({ id: 'two' })).toEqual({ id: 'two' });
});
