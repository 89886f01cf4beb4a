/*
 * Replaces the single picture of a published service while the answer to the upload gets lost. The
 * seller works in the edit form, and buyersSee reads the same service as a buyer, so the two views
 * can be compared before and after the review.
 */
import type { Service } from '@/core/records/services';
import { expect, type Page, test } from './app';
import { picture } from './pictures';
import type { Sandbox } from './sandbox';

const SELLER = 'seller@nuvel.test';
const SLUG = 'custom-website-theme';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const buyersSee = async (sandbox: Sandbox) =>
  (await sandbox.act<Service>('buyer@nuvel.test', 'GET', `/services/${SLUG}`)).images;

test('the only picture of a published service is replaced on a bad line', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const { images, id } = await sandbox.act<Service>(SELLER, 'GET', `/services/${SLUG}`);
  const [old] = images;
  // Starts from exactly one picture, which is what takes the remove button away.
  await sandbox.set(`services/${SLUG}`, { status: 'active', images: [old] });
  const page = await openApp({
    as: SELLER,
    link: `${sandbox.url}/dashboard/services/${id}/edit`,
  });
  const panel = page.getByTestId('edit-service-images-panel');
  await expect(panel).toContainText('A published service needs at least one image');
  await expect(button(page, 'Remove image')).toHaveCount(0);

  // The server gets the new one, and its answer is lost.
  await sandbox.answer({
    method: 'POST',
    path: `/services/${id}/images`,
    after: true,
    drop: true,
    times: 1,
  });
  // The wait is set up before the click, or the chooser's event could be missed.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add image').click();
  await (await chooser).setFiles(picture('new.png', [1600, 900]));
  const told = page.getByRole('alertdialog');
  await expect(told).toContainText('Your new image will appear to buyers after review.');
  await told.getByRole('button').click();
  // The old picture plus one new one: an upload stored twice would show 3/5.
  await expect(panel).toContainText('Images (2/5)');

  await button(page, 'Remove image').first().click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Remove' }).click();
  await expect(panel).toContainText('Images (1/5)');
  // The seller's removal is already done, yet buyers keep the old picture until the approval
  // below.
  expect(await buyersSee(sandbox)).toEqual([old]);
  await sandbox.review({ service: id, decision: 'approve' });
  const [next, another] = await buyersSee(sandbox);
  expect([next === old, another]).toEqual([false, undefined]);
});
