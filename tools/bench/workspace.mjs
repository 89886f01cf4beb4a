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

const SERVICES = 300;

const OWN = menuRow('خدماتي');
const REVIEWS = menuRow('التقييمات');
const STARS = onProfile('[role="img"][aria-label*="٥"]');

/** What a seller with many services looks after: the list, figures, portfolio and reviews. */
export async function workspace(bench) {
  await bench.sandbox.set('bulk/my-services', { count: SERVICES });
  await fromProfile(bench, 'seller@nuvel.test', async (phone) => {
    const visit = (what, from, to) => visits(bench, phone, what, { from, to, back: LEAVE });
    await visit('my services', OWN, onProfile(testId('card-actions')));
    await visit('portfolio', menuRow('معرض الأعمال'), onProfile(named('تعديل')));
    await visit('my reviews', REVIEWS, STARS);

    await phone.tap(REVIEWS, STARS);
    await phone.page.getByRole('button', { name: 'الرد على التقييم' }).first().click();
    const answer = onProfile(named('ردّك'));
    await typing(bench, phone, 'at the end of a long answer', answer, 'شكراً لك '.repeat(50));
    await phone.tap(LEAVE, OWN);

    const figures = onProfile(named('التحليلات'));
    await phone.tap(OWN, figures);
    await visit('figures of a service', figures, onProfile(named('رسم بياني للاتجاه')));
    await scrolling(bench, phone, `${SERVICES} services`);
  });
}
