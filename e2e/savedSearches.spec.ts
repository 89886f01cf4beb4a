import { expect, test } from './app';

test('work that was done counts, though its answer was lost or an older one comes late', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const loseNext = (method: string) =>
    workerSandbox.answer({ method, path: '/saved-searches*', after: true, drop: true, times: 1 });

  await page.getByRole('tab', { name: 'Browse' }).click();
  await page.getByRole('textbox', { name: 'Search services…' }).fill('logo');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Save this search' }).click();
  await page.getByRole('textbox', { name: 'Optional name' }).fill('Cheap logos');
  await loseNext('POST');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await page.getByRole('alertdialog', { name: 'Search saved' }).getByRole('button').click();
  expect(await workerSandbox.callsTo('POST /saved-searches')).toHaveLength(1);

  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Saved searches' }).click();
  const search = page.getByTestId(/^saved-search-/).filter({ hasText: 'Cheap logos' });
  await loseNext('PATCH');
  await search.getByRole('switch', { name: 'Daily email' }).click();
  await expect(search.getByText('Paused')).toBeVisible();

  // The list as it was before the deletion arrives after it.
  await workerSandbox.answer({
    method: 'GET',
    path: '/saved-searches',
    after: true,
    hold: true,
    times: 1,
  });
  const lateAnswer = page.waitForResponse(
    (answer) => answer.url().endsWith('/saved-searches') && answer.request().method() === 'GET',
  );
  await page.getByRole('button', { name: 'Refresh' }).click();
  await search.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect(search).toBeHidden();
  await workerSandbox.release();
  await lateAnswer;
  await expect(page.getByRole('button', { name: 'Refresh' })).toBeEnabled();
  await expect(search).toBeHidden();
});

test('a search is saved once, though the app ended before the answer', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: 'buyer@nuvel.test' });
  const begin = async () => {
    await page.getByRole('tab', { name: 'Browse' }).click();
    await page.getByRole('textbox', { name: 'Search services…' }).fill('logo');
    await page.keyboard.press('Enter');
    await page.getByRole('button', { name: 'Save this search' }).click();
  };
  await begin();
  await page.getByRole('textbox', { name: 'Optional name' }).fill('Cheap logos');
  const path = '/saved-searches';
  await workerSandbox.answer({ method: 'POST', path, after: true, hold: true, times: 1 });
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect.poll(() => workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  await page.reload();

  await begin();
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByRole('alertdialog', { name: 'Search saved' })).toBeVisible();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
});
