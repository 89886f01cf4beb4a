import { openApp } from '../phone/app';
import { expect, test } from './app';

test('a start reads the phone’s slow key store twice at most', async ({ workerSandbox }) => {
  await workerSandbox.reset();
  const phone = await openApp({ server: workerSandbox.url, as: 'buyer@nuvel.test' });
  // The last thing that a start asks for.
  const messages = () => workerSandbox.callsTo('GET /messages/unread-count');
  await expect.poll(messages).toHaveLength(1);
  expect(phone.asked().keyStoreReads).toBeLessThanOrEqual(2);
  phone.stop();
});
