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

const BUYER = 'buyer@nuvel.test';
const CONTRACTS = 300;
const MILESTONES = 30;
const SCROLL_MS = 4000;

const onProfile = (element) => inPane('profile', element);
const BACK = onProfile(named('رجوع'));
const LIST = onProfile(named('العقود'));
const ADD = onProfile(named('＋ إضافة مرحلة'));
const inSheet = (label) => `[role="dialog"] ${named(label)}`;

/** The newest contract that the buyer may still change, made as long as that. */
async function longestContract({ sandbox }) {
  const get = (path) => sandbox.post('/sandbox/act', { email: BUYER, method: 'GET', path });
  const { id: buyerId } = await get('/auth/me');
  const { contracts } = await get('/contracts/my?status=active');
  const { id, title } = contracts.find(({ client }) => client.id === buyerId);
  const { milestones } = await get(`/contracts/${id}`);
  await sandbox.set(`contracts/${id}`, {
    milestones: Array.from({ length: MILESTONES }, (_, place) => ({
      ...milestones[place % milestones.length],
      id: `${id}-${place}`,
      order: place + 1,
    })),
  });
  return onProfile(named(title));
}

/** Somebody's many contracts, and one of them with many milestones. */
export async function contracts(bench) {
  await bench.sandbox.set('bulk/contracts', { count: CONTRACTS });
  const row = await longestContract(bench);
  await withPhone(bench, { as: BUYER }, async (phone) => {
    await phone.tap(tab('profile'), onProfile(testId('profile-header')));
    await phone.tap(LIST, row);
    const page = { from: row, to: onProfile(testId('milestone-1')), back: BACK };
    const times = await thereAndBack(phone, page);
    bench.report(`${MILESTONES} milestones, first visit`, times.first);
    bench.report(`${MILESTONES} milestones, again`, times.again);
    bench.report('back to the contracts', times.left);
    const reading = () => scroll(phone.page, 240, SCROLL_MS);
    bench.report(`scrolling ${CONTRACTS} contracts`, await feltFrames(phone.page, reading));
  });
  await withPhone(bench, { as: BUYER }, async (phone) => {
    await phone.tap(tab('profile'), onProfile(testId('profile-header')));
    await phone.tap(LIST, row);
    await phone.tap(row, ADD);
    const sheet = { from: ADD, to: inSheet('عنوان المرحلة'), back: inSheet('إغلاق') };
    const times = await thereAndBack(phone, sheet);
    bench.report('sheet over them, first time', times.first);
    bench.report('sheet over them, again', times.again);
    await phone.tap(ADD, sheet.to);
    const typing = await typeOn(phone, inSheet('الوصف'), 'وصف '.repeat(490));
    bench.report('typing at the end of a long description', typing);
    await phone.tap(sheet.back, ADD);
    const reading = () => scroll(phone.page, 240, SCROLL_MS);
    bench.report(`scrolling ${MILESTONES} milestones`, await feltFrames(phone.page, reading));
  });
}
