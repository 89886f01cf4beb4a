import { messagesApi } from '@/core/api/messagesApi';
import { servicesApi } from '@/core/api/servicesApi';
import { startTestSandbox, type TestSandbox } from '@/core/api/testSandbox';
import { idFor } from '../../../sandbox/world';
import { findArrived } from './lostAnswer';

const SERVICE = idFor('services/old-photo-restoration');
const OTHER_SERVICE = idFor('services/arabic-logo-identity');
const content = 'How long will delivery take?';

let sandbox: TestSandbox;
let sellerId: string;
beforeAll(async () => {
  sandbox = await startTestSandbox();
  await sandbox.signIn('buyer@nuvel.test');
  sellerId = (await servicesApi.getBySlug('old-photo-restoration')).freelancer?.id ?? '';
});
afterAll(() => sandbox.close());

it('takes only the message itself for one that was sent without an answer', async () => {
  const firstTriedAt = Date.now();
  const { id } = await messagesApi.startConversation({
    recipient_id: sellerId,
    service_id: SERVICE,
    initial_message: content,
  });
  const find = (context: object, message: object = {}) =>
    findArrived(sellerId, context, { content, firstTriedAt, ...message });

  expect(await find({ serviceId: SERVICE })).toMatchObject({ id });
  expect(await find({ serviceId: OTHER_SERVICE })).toBeUndefined();
  expect(await find({})).toBeUndefined();
  expect(await find({ orderId: 'order' })).toBeUndefined();
  expect(await find({ serviceId: SERVICE }, { content: 'Hello' })).toBeUndefined();

  // The same words from an hour before the first try.
  const [message] = (await messagesApi.getMessages(id)).messages;
  const created_at = new Date(firstTriedAt - 3_600_000).toISOString();
  await sandbox.control('set', { path: `messages/${message?.id}`, patch: { created_at } });
  expect(await find({ serviceId: SERVICE })).toBeUndefined();
});
