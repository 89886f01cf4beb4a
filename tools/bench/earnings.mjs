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

const SCROLL_MS = 8000;
/** On both sides; the seller's has 500 of them. */
const ROWS = 600;

const onProfile = (element) => inPane('profile', element);
const MENU = onProfile(testId('profile-header'));
const BACK = onProfile(named('رجوع'));
const EARNINGS = onProfile(named('الأرباح والمدفوعات'));
const PAYMENTS = onProfile(named('المدفوعات'));
const SETUP = onProfile(named('إعداد استلام الأرباح'));
const HOLDER = onProfile(named('اسم صاحب الحساب'));

/** A seller's long history and the form for where their money goes; a buyer's receipts. */
export async function earnings(bench) {
  await bench.sandbox.set('bulk/transactions', { count: ROWS });
  await withPhone(bench, { as: 'both@nuvel.test' }, async (phone) => {
    await phone.tap(tab('profile'), MENU);
    const times = await thereAndBack(phone, { from: EARNINGS, to: BACK, back: BACK });
    bench.report('earnings, first time', times.first);
    bench.report('earnings, again', times.again);

    await phone.tap(EARNINGS, SETUP);
    const felt = await feltFrames(phone.page, () => scroll(phone.page, 240, SCROLL_MS));
    bench.report('scrolling 500 rows of money', felt);
  });

  await withPhone(bench, { as: 'seller@nuvel.test' }, async (phone) => {
    await phone.tap(tab('profile'), MENU);
    await phone.tap(EARNINGS, SETUP);
    await phone.tap(SETUP, HOLDER);
    bench.report('typing in the payout form', await typeOn(phone, HOLDER, 'زينب كريم '));
  });

  await withPhone(bench, { as: 'buyer@nuvel.test' }, async (phone) => {
    await phone.tap(tab('profile'), MENU);
    const receipt = onProfile('[role="link"]');
    await phone.tap(PAYMENTS, receipt);
    const share = onProfile(named('مشاركة الإيصال'));
    const times = await thereAndBack(phone, { from: receipt, to: share, back: BACK });
    bench.report('receipt, again', times.again);
    bench.report('back to the payments', times.left);
  });
}
