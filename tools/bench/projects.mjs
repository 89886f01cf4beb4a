import { typeOn } from './forms.mjs';
import {
  feltFrames,
  inPane,
  named,
  scroll,
  tab,
  testId,
  thereAndBack,
  withPhone,
} from './phone.mjs';

const SELLER = 'seller@nuvel.test';
const BUYER = 'buyer@nuvel.test';
/** As long as a brief may be, but for the words that are typed on. */
const LONG_BRIEF = 'نحتاج شعاراً '.repeat(765);
const SCROLL_MS = 4000;

const here = (element) => inPane('profile', element);
const row = (label) => here(`[role="button"][aria-label^="${label}"]`);
const LEAVE = here(named('رجوع'));
const FORM = {
  from: row('نشر مشروع'),
  to: here(named('عنوان المشروع')),
  back: here(named('عودة')),
};

export async function projects(bench) {
  await findWork(bench);
  await hire(bench);
  await writeBrief(bench);
}

async function findWork(bench) {
  const [newest] = await projectsOf(bench, SELLER, '/jobs');
  const card = here(named(newest.title));
  await fromProfile(bench, SELLER, async (phone) => {
    const list = { from: row('تصفّح المشاريع'), to: card, back: LEAVE };
    await visits(bench, phone, 'project list', list);
    await phone.tap(list.from, card);
    const page = { from: card, to: here(testId('card-actions')), back: LEAVE };
    await visits(bench, phone, 'project page', page);
  });
}

/** In the project that most sellers have bid on. */
async function hire(bench) {
  const own = await projectsOf(bench, BUYER, '/jobs/my/posted');
  const [{ title, proposal_count }] = own.sort((a, b) => b.proposal_count - a.proposal_count);
  const card = here(named(title));
  await fromProfile(bench, BUYER, async (phone) => {
    await phone.tap(row('المشاريع التي نشرتها'), card);
    const proposals = { from: card, to: here(named('مراجعة')), back: LEAVE };
    await visits(bench, phone, `${proposal_count} proposals`, proposals);
    await phone.tap(card, proposals.to);
    const reading = () => scroll(phone.page, 240, SCROLL_MS);
    bench.report('scrolling them', await feltFrames(phone.page, reading));
  });
}

function writeBrief(bench) {
  return fromProfile(bench, BUYER, async (phone) => {
    await visits(bench, phone, 'posting form', FORM);
    await phone.tap(FORM.from, FORM.to);
    const typing = await typeOn(phone, here(named('وصف المشروع')), LONG_BRIEF);
    bench.report('typing at the end of a long brief', typing);
  });
}

async function visits(bench, phone, what, way) {
  const times = await thereAndBack(phone, way);
  bench.report(`${what}, first visit`, times.first);
  bench.report(`${what}, again`, times.again);
  bench.report('back from it', times.left);
}

const fromProfile = (bench, as, work) =>
  withPhone(bench, { as }, async (phone) => {
    await phone.tap(tab('profile'), here(testId('profile-header')));
    await work(phone);
  });

const projectsOf = async ({ sandbox }, email, path) =>
  (await sandbox.post('/sandbox/act', { email, method: 'GET', path })).jobs;
