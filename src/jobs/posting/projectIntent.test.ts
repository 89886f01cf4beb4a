import { detectProjectIntent } from './projectIntent';

test.each([
  ['I need a logo designer', null],
  ['We need a website; I will pay on delivery', null],
  ['أحتاج مصمم متخصص', null],
  ['مصمم متخصص', null],
  ['شركة متخصصة في التصميم', null],
  ['انا متخصص في تصميم الشعارات', 'متخصص'],
  ['انا متخصص احتاج مشروع', 'متخصص'],
  ['واحتاج مصمم خدماتي', 'خدماتي'],
  ['انا مصمم شعارات احتاج زبائن', 'احتاج زبائن'],
  ['سأصمم لك شعاراً احترافياً', 'ساصمم'],
  ['اقدملكم', 'اقدملكم'],
  ['اريد عمل من البيت', 'اريد عمل'],
  ['اريد عمل شعار لمطعمي', null],
  ['لدي خبرة 5 سنوات', 'لدي خبره'],
  ['التسليم خلال 3 ايام', 'خلال 3 ايام'],
  ['التسليم خلال ٣ ايام', 'خلال ٣ ايام'],
  ['اني مبرمجة', 'اني مبرمجه'],
  ['احتاج مصممين الاول كاتب والثاني مصمم', 'اني مصمم'],
  ['شعارات: اطلبها الآن!', 'اطلبها الان'],
  ['جديدة على نوفيل', 'جديده على نوفيل'],
  ['Contact Me for logos', 'contact me'],
  ["I'm looking for work", 'looking for work'],
  ['seeking clients, I offer design', null],
  ['احتاج شعار، خدماتي', null],
  ['  ', null],
])('"%s" gives itself away by "%s"', (title, matchedPhrase) => {
  const found = { looksLikeService: matchedPhrase !== null, matchedPhrase };
  expect(detectProjectIntent(title, undefined)).toEqual(found);
  expect(detectProjectIntent('', title)).toEqual(found);
});
