import {
  fromProfile,
  LEAVE,
  menuRow,
  named,
  onProfile,
  scrolling,
  testId,
  typing,
  visits,
} from './phone.mjs';

const SELLER = 'seller@nuvel.test';
const BUYER = 'buyer@nuvel.test';
/** As long as a brief may be, but for the words that are typed on. */
const LONG_BRIEF = 'نحتاج شعاراً '.repeat(765);

export async function projects(bench) {
  await findWork(bench);
  await hire(bench);
  await writeBrief(bench);
}

async function findWork(bench) {
  const [newest] = await projectsOf(bench, SELLER, '/jobs');
  const card = onProfile(named(newest.title));
  await fromProfile(bench, SELLER, async (phone) => {
    const list = { from: menuRow('تصفّح المشاريع'), to: card, back: LEAVE };
    await visits(bench, phone, 'project list', list);
    await phone.tap(list.from, card);
    const page = { from: card, to: onProfile(testId('card-actions')), back: LEAVE };
    await visits(bench, phone, 'project page', page);
  });
}

/** In the project that most sellers have bid on. */
async function hire(bench) {
  const own = await projectsOf(bench, BUYER, '/jobs/my/posted');
  const [{ title, proposal_count }] = own.sort((a, b) => b.proposal_count - a.proposal_count);
  const card = onProfile(named(title));
  await fromProfile(bench, BUYER, async (phone) => {
    await phone.tap(menuRow('المشاريع التي نشرتها'), card);
    const proposals = { from: card, to: onProfile(named('مراجعة')), back: LEAVE };
    await visits(bench, phone, `${proposal_count} proposals`, proposals);
    await phone.tap(card, proposals.to);
    await scrolling(bench, phone, 'them');
  });
}

function writeBrief(bench) {
  const form = { from: menuRow('نشر مشروع'), to: onProfile(named('عنوان المشروع')), back: LEAVE };
  return fromProfile(bench, BUYER, async (phone) => {
    await visits(bench, phone, 'posting form', form);
    await phone.tap(form.from, form.to);
    const field = onProfile(named('وصف المشروع'));
    await typing(bench, phone, 'at the end of a long brief', field, LONG_BRIEF);
  });
}

const projectsOf = async ({ sandbox }, email, path) =>
  (await sandbox.post('/sandbox/act', { email, method: 'GET', path })).jobs;
