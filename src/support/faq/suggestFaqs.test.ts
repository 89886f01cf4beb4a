import { ALL_FAQS, FAQ_SECTIONS } from './faqContent';
import type { FaqEntry } from './faqEntry';
import { normalise, suggestFaqs, words } from './suggestFaqs';

const ids = (text: string, limit?: number) =>
  suggestFaqs(text, ALL_FAQS, limit).map(({ id }) => id);

const entry = (id: string, question: string, answer = ''): FaqEntry => ({
  id,
  q_en: question,
  q_ar: '',
  a_en: answer,
  a_ar: '',
});

test.each([
  ['نسيت كلمة المرور ولا أستطيع الدخول', 'forgot-password'],
  ['When does my withdrawal reach Zain Cash?', 'payout-timing'],
  ['لم يصلني رمز التأكيد على البريد', 'verify-email'],
  ['I have no customers yet, what can I do', 'first-customers'],
  ['متى يتم استرجاع المبلغ بعد الإلغاء', 'refund-timeline'],
  ['my service is still pending since monday', 'service-review-time'],
  ['اريد حذف حسابي نهائيا', 'delete-account'],
  ['ما عندي كي كارد شلون اسحب', 'no-qi-zain'],
  ['Can I sell a PDF that I wrote?', 'digital-products'],
  ['البائع لم يسلم العمل وأريد فتح نزاع', 'when-dispute'],
])('"%s" leads to %s first', (message, id) => {
  expect(ids(message)[0]).toBe(id);
});

test('a rule needs its words as typed, on one line and, where it says so, whole', () => {
  const only = (id: string) => [entry(id, '')];
  const fires = (id: string, text: string) => suggestFaqs(text, only(id)).length === 1;

  expect(fires('change-email', 'change my old email')).toBe(true);
  expect(fires('change-email', 'change my\nold email')).toBe(false);
  expect(fires('change-email', 'change it to my other email')).toBe(false);
  expect(fires('refund-timeline', 'REFUND ME')).toBe(true);
  expect(fires('refund-timeline', 'أريد استـرداد المبلغ')).toBe(false);
  expect(fires('service-review-time', 'I deliver it today')).toBe(false);
  expect(fires('service-review-time', 'متى تصبح خدمتيlive')).toBe(true);
  expect(fires('digital-products', 'أبيع كتاب قصص')).toBe(true);
  expect(fires('digital-products', 'أبيع كتابات قصيرة')).toBe(false);
  expect(fires('verify-email', 'حسابي غير مؤك\u064E\u0651د والبريد صحيح')).toBe(true);
});

test('short messages and messages of frequent words suggest nothing', () => {
  expect(ids('  refund \n')).toEqual([]);
  expect(ids('refund !')).toEqual(['refund-timeline']);
  expect(ids('how does this get into that, and why')).toEqual([]);
});

test('words are compared without articles, diacritics and letter variants', () => {
  expect(normalise('أُرِيدُ إلى الشّاشـة')).toBe('اريد الي الشاشه');
  expect([...words('نسيت كلمة المرور، ولا أستطيع الدخول! التي على 100 ١٠٠')]).toEqual([
    'نسيت',
    'كلمه',
    'مرور',
    'ولا',
    'استطيع',
    'دخول',
    '100',
    '١٠٠',
  ]);
});

test('questions weigh more than answers, and equal scores keep their order', () => {
  const entries = [
    entry('answers-only', '', 'blue green red white black'),
    entry('mixed', 'blue', 'green red'),
    entry('asked', 'blue green', 'blue green'),
    entry('asked-too', 'green blue'),
    entry('refund-timeline', ''),
  ];
  const found = (text: string, limit?: number) =>
    suggestFaqs(text, entries, limit).map(({ id }) => id);
  expect(found('blue blue green red white black')).toEqual(['asked', 'asked-too', 'mixed']);
  expect(found('refund blue red green', 9)).toEqual([
    'asked',
    'asked-too',
    'refund-timeline',
    'mixed',
  ]);
  expect(found('blue green', 0)).toEqual([]);
});

test('every entry can be linked to, and speaks both languages in their own digits', () => {
  expect(ALL_FAQS).toHaveLength(52);
  expect(new Set(ALL_FAQS.map(({ id }) => id)).size).toBe(52);
  expect(FAQ_SECTIONS).toHaveLength(10);
  for (const { id, q_en, q_ar, a_en, a_ar, href } of ALL_FAQS) {
    expect(id).toMatch(/^[a-z0-9]+(-[a-z0-9]+)*$/);
    expect(href ?? '/').toMatch(/^\/[a-z-/]*$/);
    expect(`${q_en}${a_en}`).not.toMatch(/[\u0600-\u06FF\n]/);
    expect(`${q_ar}${a_ar}`).not.toMatch(/[0-9%\n]/);
  }
});
