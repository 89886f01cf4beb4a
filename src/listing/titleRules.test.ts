import { foldTitle, stripFormHint } from './titleRules';

test.each([
  ['Logo Design – ٣ مقترحات', 'logo design 3 مقترحات'],
  ['تصميمُ شعارٍ احترافيّ', 'تصميم شعار احترافي'],
  ['أفضل مدونة!!', 'افضل مدونه'],
  ['کتابة ۴ مقالات', 'كتابه 4 مقالات'],
  ['My_Logo (Pro)', 'my_logo pro'],
  ['İstanbul', 'i stanbul'],
  ['!!! 🎨', ''],
  [undefined, ''],
])('%s is compared as "%s"', (title, folded) => {
  expect(foldTitle(title)).toBe(folded);
});

test.each([
  ['  Logo design  ', 'Logo design'],
  ['Logo design — start with what the buyer gets, e.g. “I will', 'Logo design'],
  ['START   WITH what THE buyer gets', ''],
  ['تصميم شعار: ابدأ بما سيحصل عليه المشتري، مثل: «سأصمم', 'تصميم شعار'],
])('"%s" is sent as "%s"', (typed, sent) => {
  expect(stripFormHint(typed)).toBe(sent);
});
