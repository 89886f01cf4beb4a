import { ALL_FAQS } from '@/support/faq/faqContent';
import { FAQ_PAGE } from './faqPage';

test('the site answers each of the app’s questions under its anchor, in the same words', () => {
  const answers = FAQ_PAGE.parts.map(({ id, ar, en }) => [id, ar[0], en[0], en[1]]);
  const inApp = ALL_FAQS.map(({ id, q_ar, q_en, a_en }) => [id, q_ar, q_en, a_en]);
  expect(answers).toEqual(inApp);
  expect(answers).toHaveLength(52);
  expect(FAQ_PAGE.parts.filter(({ ar, en }) => /[{}]/.test(ar[1] + en[1]))).toEqual([]);
});
