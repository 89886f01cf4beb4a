import type { ContractPage } from '@/core/api/contractsApi';
import type { PaymentSummary } from '@/core/records/money';
import type { Contract, Milestone } from '@/core/records/projects';
import { expect, follow, type Page, test } from './app';
import { BUYER, SELLER } from './sampleOrders';
import type { Sandbox } from './sandbox';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const sheet = (page: Page) => page.getByRole('dialog');
const inSheet = (page: Page, name: string) => sheet(page).getByRole('button', { name });
const answer = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();
const card = (page: Page, number: number) => page.getByTestId(`milestone-${number}`);

async function findContract(sandbox: Sandbox, fits: (contract: Contract) => boolean) {
  const { contracts } = await sandbox.act<ContractPage>(SELLER, 'GET', '/contracts/my');
  const { id } = contracts.find(fits)!;
  return { id, link: `${sandbox.url}/dashboard/contracts/${id}` };
}

const contractNow = (sandbox: Sandbox, id: string) =>
  sandbox.act<Contract>(BUYER, 'GET', `/contracts/${id}`);

test('a milestone from its payment to both reviews, on two phones', async ({
  openApp,
  openOtherPhone,
  workerSandbox,
}) => {
  const buyer = await openApp({ as: BUYER });
  const { id, link } = await findContract(workerSandbox, (one) => one.awaiting_funding);
  await follow(buyer, link);
  const seller = await openOtherPhone({ as: SELLER, language: 'ar', link });
  await expect(seller.getByText('بانتظار تمويل المشتري للضمان')).toBeVisible();

  await button(buyer, 'Pay for this milestone · 125,000 IQD').click();
  await expect(sheet(buyer).getByText(/ · Milestone 1 of 1 · Seller: /)).toBeVisible();
  await inSheet(buyer, 'Pay 125,000 IQD with Qi Card').dblclick();
  await buyer
    .frameLocator('iframe')
    .getByRole('button', { name: /^Pay 125,000/ })
    .click();
  await button(buyer, 'View contract').click();
  await expect(buyer.getByText('Escrow funded. Waiting for the seller to start')).toBeVisible();
  expect(await workerSandbox.callsTo('POST /payments/escrow/fund')).toHaveLength(1);

  await button(seller, 'بدء العمل').click();
  await answer(seller, 'بدء');
  await expect(card(buyer, 1).getByText('In progress')).toBeVisible();
  await button(seller, 'تسليم للمراجعة').click();
  const links = seller.getByLabel('روابط التسليم (رابط في كل سطر)');
  await links.fill('https://wa.me/964770\nhttps://files.example/list.zip');
  await inSheet(seller, 'تقديم').click();
  await expect(seller.getByText(/^كل سطر يجب أن يكون رابطاً/)).toBeVisible();
  await links.fill('https://files.example/list.zip');
  await inSheet(seller, 'تقديم').dblclick();
  await expect(sheet(seller)).toBeHidden();

  await button(buyer, 'Review work').click();
  await inSheet(buyer, 'Request revision').click();
  await expect(buyer.getByText(/^Tell the seller what to change/)).toBeVisible();
  await buyer.getByLabel(/^Feedback/).fill('The share link does not open.');
  await inSheet(buyer, 'Request revision').click();
  await expect(seller.getByText('The share link does not open.')).toBeVisible();
  const { milestones } = await contractNow(workerSandbox, id);
  const submit = `/contracts/milestones/${milestones![0]!.id}/submit`;
  const mended = { submission_note: 'It opens now.', deliverables: [] };
  await workerSandbox.act(SELLER, 'POST', submit, mended);

  await button(buyer, 'Review work').click();
  await expect(sheet(buyer).getByText('2 revisions left')).toBeVisible();
  await inSheet(buyer, 'Approve & release').dblclick();
  await answer(buyer, 'Approve');
  await expect(
    buyer.getByText(/^The contract is complete. How was working with the seller/),
  ).toBeVisible();
  await expect(button(seller, 'اترك تقييماً')).toBeVisible();
  expect(await contractNow(workerSandbox, id)).toMatchObject({
    status: 'completed',
    amount_paid: 125_000,
  });

  await button(buyer, 'Leave a review').click();
  await sheet(buyer).getByRole('group').first().getByRole('button').nth(4).click();
  await inSheet(buyer, 'Submit review').click();
  await expect(buyer.getByText(/^Your review is in. It goes public/)).toBeVisible();
});

test('who has paid for a milestone is not asked again while the confirmation is on its way', async ({
  openApp,
  workerSandbox,
}) => {
  const { link } = await findContract(workerSandbox, (one) => one.awaiting_funding);
  const page = await openApp({ as: BUYER, link });
  const pay = card(page, 1).getByRole('button', { name: /^Pay for this milestone/ });
  await pay.click();
  await inSheet(page, 'Pay 125,000 IQD with Qi Card').click();
  const gateway = page.frameLocator('iframe');
  await gateway.getByRole('button', { name: 'Paid, confirmed a minute later' }).click();
  await button(page, 'Close').click();
  await expect(card(page, 1)).toContainText('There is no need to pay again.');
  await expect(pay).toBeHidden();

  // It outlives the app; who hasn't paid after all may do so.
  await page.reload();
  await follow(page, link);
  await page.getByText("I haven't paid yet").click();
  await expect(inSheet(page, 'Pay 125,000 IQD with Qi Card')).toBeVisible();
  await button(page, 'Close').click();
  await workerSandbox.advance(60_000);
  await expect(page.getByText('Escrow funded. Waiting for the seller to start')).toBeVisible();
});

test('approved once, though the line swallowed the answer; then back to the same place', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: BUYER });
  const isBusy = ({ milestone_count: count = 0 }: Contract) => count > 5;
  const { id } = await findContract(workerSandbox, isBusy);
  const earned = async () =>
    (await workerSandbox.act<PaymentSummary>(SELLER, 'GET', '/payments/summary')).total_earned;
  const before = await earned();

  await page.getByRole('tab', { name: /^Orders/ }).click();
  await page.getByText('Project contracts').click();
  await page.getByRole('tab', { name: 'In dispute' }).click();
  const waits = page.getByText(/^Review the delivery before/).filter({ visible: true });
  await expect(waits).toBeVisible();
  await page.getByRole('button', { name: /بيت الريحان/ }).click();

  const delivered = (await contractNow(workerSandbox, id)).milestones!.find(
    ({ status }) => status === 'submitted',
  )!;
  const path = `/contracts/milestones/${delivered.id}/review`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  await card(page, 2).getByRole('button', { name: 'Review work' }).click();
  await inSheet(page, 'Approve & release').click();
  await answer(page, 'Approve');
  await expect(sheet(page)).toBeHidden();
  await expect(card(page, 2).getByText('Payment released')).toBeVisible();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  expect((await earned()) - before).toBe(180_000);

  await button(page, 'Back').click();
  await expect(page.getByRole('tab', { name: 'In dispute' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
  await expect(page.getByText('2/10 milestones')).toBeVisible();
  await expect(waits).toBeHidden();
});

test('extra work is proposed on one phone and accepted on the other', async ({
  openApp,
  openOtherPhone,
  workerSandbox,
}) => {
  const seller = await openApp({ as: SELLER });
  const { id, link } = await findContract(workerSandbox, (one) => /^Banners/.test(one.title));
  const buyer = await openOtherPhone({ as: BUYER, link });
  await follow(seller, link);

  await button(seller, '＋ Propose extra work').click();
  await seller.getByLabel('Milestone title').fill('Story frames');
  await seller.getByLabel('Amount (IQD)').fill('٤٠٠٠');
  await expect(seller.getByText('The minimum for a milestone is 5,000 IQD.')).toBeVisible();
  await seller.getByLabel('Amount (IQD)').fill('٤٠٬٠٠٠');
  await expect(seller.getByText('New contract total: 210,000 IQD')).toBeVisible();
  // The line dies after the server has done the work.
  const path = `/contracts/${id}/scope-changes`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  await inSheet(seller, 'Send proposal').click();
  await expect(sheet(seller)).toBeHidden();
  await expect(button(seller, 'Withdraw proposal')).toHaveCount(1);

  await button(buyer, 'Accept and add milestone').click();
  await expect(card(buyer, 3).getByText('Story frames')).toBeVisible();
  await expect(buyer.getByText('Total: 170,000 IQD → 210,000 IQD')).toBeVisible();
  await expect(seller.getByText('Total: 170,000 IQD → 210,000 IQD')).toBeVisible();
  const milestones = (await contractNow(workerSandbox, id)).milestones as Milestone[];
  expect(milestones.at(-1)).toMatchObject({ title: 'Story frames', amount: 40_000 });
});
