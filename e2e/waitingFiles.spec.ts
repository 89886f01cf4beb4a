// On the phone alone: a browser forgets what was picked once its page is gone.
import type { ContractPage } from '@/core/api/contractsApi';
import type { Contract, Job } from '@/core/records/projects';
import { expect, follow, type Page, test, turnAway } from './app';
import { picture } from './pictures';
import { BUYER, findOrder, linkTo, SELLER } from './sampleOrders';
import { confirmHiring, openForm, writeProject } from './sampleProject';
import type { Sandbox } from './sandbox';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const inAlert = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();

type Road = {
  of: string;
  as: string;
  /** Where its form is, and the call that sends it. */
  find: (sandbox: Sandbox) => Promise<{ link: string; path: string }>;
  open: (page: Page) => Promise<unknown>;
  write: (page: Page) => Promise<unknown>;
  /** Up to the gallery. */
  add: (page: Page) => Promise<unknown>;
  send: string;
  files: string;
};

const ROADS: Road[] = [
  {
    of: 'a delivery',
    as: SELLER,
    async find(sandbox) {
      const order = await findOrder(sandbox, 'in_progress', (one) => !one.brief_open);
      return { link: linkTo(order), path: `/services/orders/${order.id}/deliver` };
    },
    open: (page) => button(page, 'Submit delivery').click(),
    write: (page) => page.getByLabel('Delivery message').fill('The shop is ready.'),
    async add(page) {
      await button(page, 'Add files').click();
      await inAlert(page, 'Photos');
    },
    send: 'Submit delivery',
    files: 'files',
  },
  {
    of: 'a milestone',
    as: SELLER,
    async find(sandbox) {
      const { contracts } = await sandbox.act<ContractPage>(SELLER, 'GET', '/contracts/my');
      const all = await Promise.all(
        contracts.map(({ id }) => sandbox.act<Contract>(SELLER, 'GET', `/contracts/${id}`)),
      );
      const inWork = (one: Contract) =>
        one.milestones!.find((part) => part.status === 'in_progress');
      const contract = all.find((one) => one.status === 'active' && inWork(one))!;
      return {
        link: `${sandbox.url}/dashboard/contracts/${contract.id}`,
        path: `/contracts/milestones/${inWork(contract)!.id}/submit`,
      };
    },
    open: (page) => button(page, 'Submit for review').click(),
    write: (page) => page.getByLabel(/^Note to the buyer/).fill('All of them.'),
    add: (page) => button(page, 'Add photos').click(),
    send: 'Submit',
    files: 'deliverables',
  },
  {
    of: 'a proposal',
    as: SELLER,
    async find(sandbox) {
      const { jobs } = await sandbox.act<{ jobs: Job[] }>(SELLER, 'GET', '/jobs?page_size=100');
      const { id } = jobs.find((one) => !one.my_proposal && !one.screening_questions?.length)!;
      return { link: `${sandbox.url}/jobs/${id}`, path: `/proposals/jobs/${id}` };
    },
    open: (page) => button(page, 'Submit a proposal').click(),
    async write(page) {
      await page.getByLabel('Your bid in IQD').fill('50000');
      await page
        .getByLabel('Cover letter')
        .fill('I have done this for eleven years, and can begin on Sunday.');
    },
    add: (page) => button(page, /Add image$/).click(),
    send: 'Submit proposal',
    files: 'attachments',
  },
  {
    of: 'a new project',
    as: BUYER,
    find: async () => ({ link: 'nuvel://profile', path: '/jobs' }),
    open: openForm,
    async write(page) {
      await writeProject(page);
      await confirmHiring(page);
    },
    add: (page) => button(page, /Add image$/).click(),
    send: 'Post project',
    files: 'attachments',
  },
];

for (const { of, as, find, open, write, add, send, files } of ROADS) {
  test(`a photo of ${of} that was on its way when the phone ended the app is asked about, and goes up once`, async ({
    openApp,
    workerSandbox,
  }) => {
    const { link, path } = await find(workerSandbox);
    const page = await openApp({ as, link });
    await open(page);
    await write(page);
    const pick = async (name: string) => {
      const chooser = page.waitForEvent('filechooser');
      await add(page);
      await (await chooser).setFiles(picture(name));
    };
    await pick('front.png');
    await expect(button(page, /^Remove front/)).toBeVisible();
    const uploads = {
      method: 'POST',
      path: path === '/jobs' ? '/jobs/attachments' : '/messages/*',
    };
    await workerSandbox.answer({ ...uploads, hold: true });
    await pick('back.png');
    await turnAway(page, true);
    await page.reload();
    await follow(page, link);
    await open(page);
    await expect(button(page, 'Retry back.png')).toBeVisible();

    const sendButton = page.getByRole('button', { name: send, exact: true }).last();
    await sendButton.click();
    await expect(page.getByText(/^One file wasn't uploaded/)).toBeVisible();
    await inAlert(page, 'Go back');
    expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(0);
    await workerSandbox.answer({ ...uploads, times: 0 });
    await button(page, 'Retry back.png').click();
    await expect(button(page, /^Remove back/)).toBeVisible();
    await sendButton.dblclick();
    await expect(sendButton).toBeHidden();
    const [sent, ...again] = await workerSandbox.callsTo(`POST ${path}`);
    expect(again).toHaveLength(0);
    const went = (sent!.body as Record<string, unknown[]>)[files]!;
    expect(went.map((file) => /front|back/.exec(JSON.stringify(file))?.[0])).toEqual([
      'front',
      'back',
    ]);
  });
}
