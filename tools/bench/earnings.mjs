/*
 * Measures the money screens for three people, each in a freshly opened app on the same bulk
 * transactions. One has the earnings page visited and its history scrolled, another types in the
 * payout form, and the buyer opens and leaves a receipt.
 */
import {
  fromProfile,
  LEAVE,
  menuRow,
  named,
  onProfile,
  scrolling,
  typing,
  visits,
} from './phone.mjs';

/** On both sides; the seller's has 500 of them. */
const ROWS = 600;

const EARNINGS = menuRow('الأرباح والمدفوعات');
const SETUP = onProfile(named('إعداد استلام الأرباح'));

/** A seller's long history and the form for where their money goes; a buyer's receipts. */
export async function earnings(bench) {
  await bench.sandbox.set('bulk/transactions', { count: ROWS });
  await fromProfile(bench, 'both@nuvel.test', async (phone) => {
    // The page counts as open once its back button is in sight, whatever rows have been drawn by
    // then.
    await visits(bench, phone, 'earnings', { from: EARNINGS, to: LEAVE, back: LEAVE });
    // `visits` ends on the profile menu, so the page is opened again before scrolling.
    await phone.tap(EARNINGS, SETUP);
    await scrolling(bench, phone, '500 rows of money');
  });

  await fromProfile(bench, 'seller@nuvel.test', async (phone) => {
    const holder = onProfile(named('اسم صاحب الحساب'));
    await phone.tap(EARNINGS, SETUP);
    await phone.tap(SETUP, holder);
    await typing(bench, phone, 'in the payout form', holder, 'زينب كريم ');
  });

  await fromProfile(bench, 'buyer@nuvel.test', async (phone) => {
    const receipt = onProfile('[role="link"]');
    await phone.tap(menuRow('المدفوعات'), receipt);
    const share = onProfile(named('مشاركة الإيصال'));
    await visits(bench, phone, 'receipt', { from: receipt, to: share, back: LEAVE });
  });
}
