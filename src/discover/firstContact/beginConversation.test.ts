import { type FirstMessage, messagesApi } from '@/core/api/messagesApi';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox } from '@/core/api/testSandbox';
import { idFor } from '../../../sandbox/world';
import { findArrived } from './beginConversation';

const SERVICE = idFor('services/old-photo-restoration');
const OTHER_SERVICE = idFor('services/arabic-logo-identity');
const content = 'How long will delivery take?';

const sandbox = testSandbox();
let sellerId: string;
beforeAll(async () => {
  await sandbox.signIn('buyer@nuvel.test');
  sellerId = (await servicesApi.getBySlug('old-photo-restoration')).freelancer?.id ?? '';
});

it('takes only the message itself for one that was sent without an answer', async () => {
  const firstTriedAt = Date.now();
  const message = { recipient_id: sellerId, service_id: SERVICE, initial_message: content };
  const { id } = await messagesApi.startConversation(message);
  const find = (other: Partial<FirstMessage>) =>
    findArrived({ ...message, ...other }, firstTriedAt);

  expect(await find({})).toMatchObject({ id });
  expect(await find({ service_id: OTHER_SERVICE })).toBeUndefined();
  expect(await find({ service_id: undefined })).toBeUndefined();
  expect(await find({ order_id: 'order' })).toBeUndefined();
  expect(await find({ initial_message: 'Hello' })).toBeUndefined();

  // The same words from an hour before the first try.
  const [arrived] = (await messagesApi.getMessages(id)).messages;
  const created_at = new Date(firstTriedAt - 3_600_000).toISOString();
  await sandbox.control('set', { path: `messages/${arrived?.id}`, patch: { created_at } });
  expect(await find({})).toBeUndefined();
});
