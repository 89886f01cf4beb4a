import { expect, test } from './app';

test('a guest finds a seller, looks at the profile, and comes back to the same place', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ link: `${workerSandbox.url}/freelancers` });
  const askedFor = async () =>
    (await workerSandbox.callsTo('GET /users/freelancers')).map(({ query }) => query);
  const lastSeller = page.getByRole('button', { name: 'Rebin Salih' });

  await expect(page.getByRole('button', { name: 'Message' }).first()).toBeVisible();
  await page.mouse.move(200, 600);
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(lastSeller).toBeInViewport({ timeout: 300 });
  }).toPass();
  await lastSeller.click();
  await expect(page.getByRole('heading', { name: 'Rebin Salih' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(lastSeller).toBeInViewport();

  const before = (await askedFor()).length;
  await page
    .getByPlaceholder('Search by name, title, or skill…')
    .pressSequentially('lana', { delay: 40 });
  await expect(lastSeller).toBeHidden();
  await expect(page.getByRole('button', { name: 'Lana Omar' })).toBeVisible();
  expect((await askedFor()).slice(before)).toEqual([
    { q: 'lana', sort_by: 'rating', page: '1', page_size: '20' },
  ]);

  await page.getByRole('button', { name: 'Message' }).click();
  await expect(page.getByRole('button', { name: 'Sign in', exact: true })).toBeVisible();
});

test('reviews by role, and works that outlive a failed refresh', async ({
  openApp,
  workerSandbox,
}) => {
  const PERSON = 'maryam_hussein';
  const person = await workerSandbox.act<{ id: string }>(
    'buyer@nuvel.test',
    'GET',
    `/users/profile/${PERSON}`,
  );
  const reviews = `/reviews/user/${person.id}`;
  const { reviews: asBuyer } = await workerSandbox.act<{ reviews: { id: string }[] }>(
    'buyer@nuvel.test',
    'GET',
    `${reviews}?role=buyer`,
  );
  await workerSandbox.set(`reviews/${asBuyer[0]?.id}`, { reviewee_response: 'See you again!' });

  const page = await openApp({ link: `${workerSandbox.url}/profile/${PERSON}` });
  const more = page.getByRole('button', { name: 'Show more' });
  const stars = page.getByRole('img', { name: /out of 5/ });
  await expect(more).toBeVisible();
  await expect(stars).toHaveCount(5);
  const read = { method: 'GET', path: reviews };
  await workerSandbox.answer({ ...read, status: 500 });
  await more.click();
  const again = page.getByRole('button', { name: "Couldn't load reviews. Try again" });
  await expect(again).toBeVisible();
  await workerSandbox.answer({ ...read, times: 0 });
  await again.click();
  await expect(stars).toHaveCount(10);

  await page.getByRole('tab', { name: /As buyer/ }).click();
  await expect(page.getByText('See you again!')).toBeVisible();
  await expect(page.getByText('Reply', { exact: true })).toBeVisible();
  await expect(page.getByText("Seller's reply")).toBeHidden();

  const work = page.getByRole('button', { name: 'Identity of Shanasheel café' });
  await workerSandbox.answer({ method: 'GET', path: `/portfolio/${PERSON}`, status: 500 });
  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect
    .poll(async () => (await workerSandbox.callsTo(`GET /portfolio/${PERSON}`)).length)
    .toBe(2);
  // Back on the seller's side, with all that was read there.
  await expect(stars).toHaveCount(10);
  await work.click();
  await page.getByRole('button', { name: 'Order this service' }).click();
  await expect(page.getByRole('heading', { name: 'Packages' })).toBeAttached();
  await expect
    .poll(async () => {
      const log = await workerSandbox.log();
      return log.find(({ path }) => path.endsWith('/track-view'))?.query;
    })
    .toEqual({ source: 'profile' });
});

test('a blocked seller leaves the list', async ({ openApp, workerSandbox }) => {
  const page = await openApp({
    as: 'buyer@nuvel.test',
    link: `${workerSandbox.url}/freelancers`,
  });
  const seller = page.getByRole('button', { name: /^Shilan Ahmed/ });
  await seller.click();
  await page.getByRole('button', { name: 'More options' }).click();
  await page.getByRole('button', { name: 'Block Shilan Ahmed' }).click();
  await page.getByRole('button', { name: 'Confirm block' }).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText('Find sellers')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Message' }).first()).toBeVisible();
  await expect(seller).toBeHidden();
});
