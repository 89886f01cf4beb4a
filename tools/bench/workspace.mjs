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

const SERVICES = 300;
const SCROLL_MS = 4000;
const LONG_ANSWER = 'شكراً لك '.repeat(50);

const here = (element) => inPane('profile', element);
const row = (label) => here(`[role="button"][aria-label^="${label}"]`);
const BACK = here(named('رجوع'));
const STARS = here('[role="img"][aria-label*="٥"]');
const ANSWER = here(named('ردّك'));

/** What a seller with many services looks after: the list, figures, portfolio and reviews. */
export async function workspace(bench) {
  await bench.sandbox.set('bulk/my-services', { count: SERVICES });
  await withPhone(bench, { as: 'seller@nuvel.test' }, async (phone) => {
    await phone.tap(tab('profile'), here(testId('profile-header')));
    const visits = async (what, from, to) => {
      const times = await thereAndBack(phone, { from, to, back: BACK });
      bench.report(`${what}, first visit`, times.first);
      bench.report(`${what}, again`, times.again);
      bench.report('back from it', times.left);
    };
    const figures = here(named('التحليلات'));
    await visits('my services', row('خدماتي'), here(testId('card-actions')));
    await visits('portfolio', row('معرض الأعمال'), here(named('تعديل')));
    await visits('my reviews', row('التقييمات'), STARS);

    await phone.tap(row('التقييمات'), STARS);
    await phone.page.getByRole('button', { name: 'الرد على التقييم' }).first().click();
    const typing = await typeOn(phone, ANSWER, LONG_ANSWER);
    bench.report('typing at the end of a long answer', typing);
    await phone.tap(BACK, row('خدماتي'));

    await phone.tap(row('خدماتي'), figures);
    await visits('figures of a service', figures, here(named('رسم بياني للاتجاه')));
    const reading = () => scroll(phone.page, 240, SCROLL_MS);
    bench.report(`scrolling ${SERVICES} services`, await feltFrames(phone.page, reading));
  });
}
