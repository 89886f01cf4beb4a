/*
 * Measures the contracts screens with 300 contracts, one of which is stretched to 30 milestones.
 * The sandbox is filled first, then the app is opened twice as the buyer: once for visits to the
 * long contract and scrolling the list, once for the milestone sheet, typing in it and scrolling
 * the contract beneath.
 */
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

const BUYER = 'buyer@nuvel.test';
const CONTRACTS = 300;
const MILESTONES = 30;

const LIST = menuRow('العقود');
const ADD = onProfile(named('＋ إضافة مرحلة'));
const inSheet = (label) => `[role="dialog"] ${named(label)}`;

/** The newest contract that the buyer may still change, made as long as that. */
async function longestContract({ sandbox }) {
  const get = (path) => sandbox.post('/sandbox/act', { email: BUYER, method: 'GET', path });
  const { id: buyerId } = await get('/auth/me');
  const { contracts } = await get('/contracts/my?status=active');
  // The list may hold contracts in which this person is not the client, so the first one where
  // they are is taken.
  const { id, title } = contracts.find(({ client }) => client.id === buyerId);
  const { milestones } = await get(`/contracts/${id}`);
  // The existing milestones are repeated in turn under new ids: with four of them, place 5 copies
  // the second and gets order 6.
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
  await fromProfile(bench, BUYER, async (phone) => {
    await phone.tap(LIST, row);
    const page = { from: row, to: onProfile(testId('milestone-1')), back: LEAVE };
    await visits(bench, phone, `${MILESTONES} milestones`, page);
    await scrolling(bench, phone, `${CONTRACTS} contracts`);
  });
  await fromProfile(bench, BUYER, async (phone) => {
    await phone.tap(LIST, row);
    await phone.tap(row, ADD);
    const sheet = { from: ADD, to: inSheet('عنوان المرحلة'), back: inSheet('إغلاق') };
    await visits(bench, phone, 'sheet over them', sheet);
    // `visits` ends with the sheet closed, so it is opened again for typing.
    await phone.tap(ADD, sheet.to);
    const field = inSheet('الوصف');
    await typing(bench, phone, 'at the end of a long description', field, 'وصف '.repeat(490));
    // Closed first, so that the wheel moves the contract and not the sheet.
    await phone.tap(sheet.back, ADD);
    await scrolling(bench, phone, `${MILESTONES} milestones`);
  });
}
