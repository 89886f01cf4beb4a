/** @jest-environment node */
import { act, ownSandbox } from './testCalls';
import { DAY_MS } from './world';

const BUYER = 'both@nuvel.test';
const SELLER = 'seller@nuvel.test';

const sandbox = ownSandbox();

const buyer = (method: string, path: string) => act(sandbox, BUYER, method, path);
const seller = (method: string, path: string) => act(sandbox, SELLER, method, path);

/**
 * Picks the first open request on the buyer's own list. Both helpers ask the server again at each
 * call, so a test sees the state after its latest step. Status is read as the seller, because the
 * single view does not require being the request's buyer.
 */
async function openRequest() {
  const { body: requests } = await buyer('GET', '/buyer-requests/my');
  const { id } = requests.find((one: { status: string }) => one.status === 'open');
  const path = `/buyer-requests/${id}`;
  const offers = async () => (await buyer('GET', `${path}/offers`)).body;
  return { path, offers, status: async () => (await seller('GET', path)).body.status };
}
const newsOfSeller = async () => (await seller('GET', '/notifications')).body.notifications[0].type;

it('an accepted offer fills the request and opens one chat, however often it is sent', async () => {
  const { path, offers, status } = await openRequest();
  const [first] = await offers();
  const accept = () => buyer('PATCH', `${path}/offers/${first.id}/accept`);
  const { conversation_id } = (await accept()).body;
  // The repeat finds the offer already accepted and answers with the stored chat.
  expect((await accept()).body).toEqual({ conversation_id });
  expect(await status()).toBe('filled');
  const statuses = (await offers()).map((one: { status: string }) => one.status);
  // The other two were pending when the first was accepted, so accepting it declined them in the
  // same step.
  expect(statuses).toEqual(['accepted', 'rejected', 'rejected']);
  expect(await newsOfSeller()).toBe('buyer_request_offer_accepted');
  expect((await seller('GET', `/messages/conversations/${conversation_id}`)).status).toBe(200);
  expect((await buyer('DELETE', path)).status).toBe(409);
});

it('a declined offer leaves the others; a cancelled request tells who still waits', async () => {
  const { path, offers, status } = await openRequest();
  const [, second] = await offers();
  const declined = await buyer('PATCH', `${path}/offers/${second.id}/reject`);
  expect(declined.body).toEqual({ id: second.id, status: 'rejected' });
  expect(await status()).toBe('open');
  // The second pass meets an already cancelled request, which gets 204 again without telling the
  // sellers twice.
  for (let i = 0; i < 2; i++) expect((await buyer('DELETE', path)).status).toBe(204);
  expect(await status()).toBe('cancelled');
  // Cancelling sends the same type as declining; the two notices differ in their title.
  expect(await newsOfSeller()).toBe('buyer_request_offer_rejected');
});

it('nobody but its buyer sees the offers, and time ends it', async () => {
  const { path, status } = await openRequest();
  expect((await seller('GET', `${path}/offers`)).status).toBe(403);
  // Expiry depends on the world's clock, so it has to move before the status is read.
  sandbox.world.advance(13 * DAY_MS);
  expect(await status()).toBe('expired');
});
