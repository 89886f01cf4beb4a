import { expect, type Page } from './app';

export const TITLE = 'Three signs for a bakery in Basra';
export const BRIEF =
  'I need 3 painted signs for a new bakery in Basra: one above the door and two for the windows. Here is an example of the style that we like, in red and gold.';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** The menu's rows still move while it learns what the person has; a tap may miss. */
export const openForm = (page: Page) =>
  expect(async () => {
    await page.getByRole('tab', { name: /^Profile/ }).click();
    await page.getByRole('button', { name: /^Post a project/ }).click();
    const heading = page.getByRole('heading', { name: 'Post a project' });
    await expect(heading).toBeVisible({ timeout: 2000 });
  }).toPass();

export async function writeProject(page: Page, brief = BRIEF): Promise<void> {
  await field(page, 'Project title').fill(TITLE);
  await field(page, 'Project description').fill(brief);
  await page.getByRole('radio', { name: 'Design & Creative' }).click();
  await field(page, "Your budget: how much you'll pay").fill('١٥٠٬٠٠٠');
  await field(page, 'How many').fill('3');
  await field(page, 'What').fill('signs');
  await field(page, 'Number of days').fill('14');
  await field(page, 'What is it for?').fill('The opening of the bakery');
}

export const confirmHiring = (page: Page) =>
  page.getByRole('checkbox', { name: /^I want to hire/ }).click();
