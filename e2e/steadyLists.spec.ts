import type { ServiceOrder } from '@/core/records/orders';
import { expect, type Locator, type Page, scrollReported, test } from './app';
import { BUYER, SELLER } from './sampleOrders';
import type { Sandbox } from './sandbox';

const scrollBy = async (page: Page, points: number) => {
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, points);
  await scrollReported(page);
};
const topOf = async (row: Locator) => (await row.boundingBox())?.y ?? Number.NaN;

const isListening = (sandbox: Sandbox) =>
  expect.poll(() => sandbox.callsTo('GET /ws')).toHaveLength(1);

const MEMBERS = [1, 2, 3, 4, 5, 6, 7, 8, 9];

async function write(sandbox: Sandbox, member: number, initial_message: string) {
  const { id } = await sandbox.act<{ id: string }>(SELLER, 'GET', '/auth/me');
  await sandbox.act(`member${member}@nuvel.test`, 'POST', '/messages/conversations', {
    recipient_id: id,
    initial_message,
  });
}

test('notifications stand still under their reader when a new one comes, and show it at the top', async ({
  openApp,
  workerSandbox,
}) => {
  for (const member of MEMBERS) await write(workerSandbox, member, `News ${member}.`);
  const page = await openApp({ as: SELLER });
  await isListening(workerSandbox);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  const row = (text: string) => page.getByRole('button', { name: new RegExp(text) });
  await expect(row('News 9\\.')).toBeInViewport();
  await write(workerSandbox, 1, 'Seen at once.');
  await expect(row('Seen at once')).toBeInViewport({ ratio: 1 });

  await scrollBy(page, 300);
  const read = row('News 5\\.');
  const place = await topOf(read);
  await write(workerSandbox, 2, 'Seen later.');
  await expect(row('Seen later')).toBeAttached();
  await scrollReported(page);
  expect(await topOf(read)).toBeCloseTo(place, -1);
  await expect(row('Seen later')).not.toBeInViewport();
});

test('the bell leads to what is new, however far down the list was left', async ({
  openApp,
  workerSandbox,
}) => {
  for (const member of MEMBERS) await write(workerSandbox, member, `News ${member}.`);
  const page = await openApp({ as: SELLER });
  const bell = page.getByRole('button', { name: /^Notifications/ });
  await bell.click();
  const row = (text: string) => page.getByRole('button', { name: new RegExp(text) });
  await expect(row('News 9\\.')).toBeInViewport();
  await scrollBy(page, 600);
  await scrollReported(page);
  await page.goBack();
  await write(workerSandbox, 1, 'Seen at once.');
  await bell.click();
  await expect(row('Seen at once')).toBeInViewport({ ratio: 1 });
});

test('chats stand still under their reader, whoever of them writes', async ({
  openApp,
  workerSandbox,
}) => {
  for (const member of MEMBERS) await write(workerSandbox, member, `Hello ${member}.`);
  const page = await openApp({ as: SELLER });
  await isListening(workerSandbox);
  await page.getByRole('tab', { name: /^Messages/ }).click();
  const row = (text: string) => page.getByTestId('conversation-row').filter({ hasText: text });
  await expect(row('Hello 9.')).toBeInViewport();
  const top = await topOf(row('Hello 9.'));
  // As long as rows are being drawn, the list ends early.
  await expect(async () => {
    await scrollBy(page, (await topOf(row('Hello 6.'))) - top + 20);
    expect(await topOf(row('Hello 6.'))).toBeLessThan(top);
  }).toPass();
  const read = row('Hello 5.');
  const place = await topOf(read);
  // One above and one below, and then the first that is in sight.
  for (const member of [8, 2, 6]) {
    await write(workerSandbox, member, `Again ${member}.`);
    await expect(row(`Again ${member}.`)).toBeAttached();
    await scrollReported(page);
    expect(await topOf(read), `${member}`).toBeCloseTo(place, -1);
  }

  await page.getByRole('tab', { name: /^Home/ }).click();
  await write(workerSandbox, 7, 'Meanwhile.');
  await page.getByRole('tab', { name: /^Messages/ }).click();
  await expect(row('Meanwhile.')).toBeAttached();
  await scrollReported(page);
  expect(await topOf(read)).toBeCloseTo(place, -1);
});

test('orders stand still under their reader when another one needs something', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  await isListening(workerSandbox);
  await page.getByRole('tab', { name: /^Orders/ }).click();
  const bought = await workerSandbox.act<ServiceOrder[]>(BUYER, 'GET', '/services/orders/buying');
  const inWork = bought.filter(({ status }) => status === 'in_progress');
  const [read, moved] = [inWork[0], inWork.at(-1)];
  const row = page.getByTestId('pane-orders').getByText(read?.public_ref ?? '', { exact: true });
  await expect(async () => {
    await scrollBy(page, 300);
    await expect(row).toBeInViewport({ timeout: 300 });
  }).toPass();
  const place = await topOf(row);

  const before = (await workerSandbox.log()).at(-1)?.number;
  const work = { message: 'Here it is.', files: [] };
  await workerSandbox.act(SELLER, 'POST', `/services/orders/${moved?.id}/deliver`, work);
  const asked = () => workerSandbox.callsTo('GET /services/orders/buying', before);
  await expect.poll(async () => (await asked()).length).toBeGreaterThan(0);
  await scrollReported(page);
  expect(await topOf(row)).toBeCloseTo(place, -1);
});
