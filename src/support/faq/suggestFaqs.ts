import type { FaqEntry } from './faqEntry';

const MIN_TEXT_LENGTH = 8;
const MIN_WORD_LENGTH = 3;
const POINTS_FOR_INTENT = 3;
const POINTS_IN_QUESTION = 2;
const POINTS_IN_ANSWER = 0.5;
const ENOUGH_POINTS = 3;

/**
 * What people ask most, in the words in which they ask it, and the entry that answers it. The texts
 * are matched as typed: with their hamzas, and without any letter forms evened out.
 */
const FAQ_INTENT_RULES: readonly (readonly [id: string, pattern: RegExp])[] = [
  ['accepted-payment', /كي ?كارد|qi ?card/i],
  ['service-review-time', /مراجع|نشر|منشور|\b(?:review|pending|live|approved?)\b/i],
  [
    'first-customers',
    /زبائن|زبون|عملاء|\b(?:no|get|find|more) (?:customers|clients|orders|work)\b|ما (?:أحد|احد) يطلب/i,
  ],
  [
    'verify-email',
    /(?:تأكيد|تفعيل|مؤكد|مؤك\u064E\u0651د).{0,25}(?:بريد|ايميل|إيميل)|(?:بريد|ايميل|إيميل).{0,25}(?:غير مؤكد|تأكيد|تفعيل)|(?:verify|confirm).{0,20}email|email.{0,20}(?:verif|confirm)/i,
  ],
  [
    'verify-email',
    /(?:رمز|كود|رسالة).{0,30}(?:بريد|ايميل|إيميل)|(?:بريد|ايميل|إيميل).{0,30}(?:رمز|كود|رسالة)/,
  ],
  [
    'change-email',
    /(?:تغيير|غي\u0651ر|اغير|أغير).{0,15}(?:البريد|الايميل|الإيميل)|change.{0,15}email/i,
  ],
  [
    'otp-not-received',
    /(?:هاتف|موبايل|phone).{0,25}(?:دخول|sign ?in|log ?in)|(?:دخول|sign ?in|log ?in).{0,25}(?:هاتف|موبايل|phone)/i,
  ],
  [
    'cant-sign-in',
    /تسجيل (?:ال)?دخول|لا (?:استطيع|أستطيع|اكدر|أقدر) (?:ال)?دخول|ماجاي يدخل|sign ?in|log ?in/i,
  ],
  [
    'no-qi-zain',
    /سوبر ?كي|superqi|ماستر ?كارد|mastercard|(?:ما|لا) (?:عندي|لدي|أملك|املك) (?:كي|زين)|without (?:a )?(?:qi|zain)/i,
  ],
  [
    'payout-account-setup',
    /(?:١٢|12|١٠|10) ?(?:رقم|digit)|رقم (?:الحساب|كي)|حساب (?:ال)?استلام|payout account/i,
  ],
  [
    'digital-products',
    /pdf|(?:^|\s)(?:كتاب|كتب)(?:\s|$)|(?:منتج|منتجات) رقمي|digital (?:product|file)/i,
  ],
  ['verify-email', /رمز|كود|code|otp|تحقق|verif|تفعيل/i],
  ['forgot-password', /كلمة (?:المرور|السر)|password|نسيت/i],
  ['payout-timing', /سحب|أرباح|ارباح|payout|withdraw|get paid/i],
  ['refund-timeline', /استرداد|استرجاع|refund/i],
  ['when-dispute', /نزاع|dispute/i],
  ['delete-account', /حذف (?:الحساب|حسابي)|delete (?:my )?account/i],
];

/** Evens out the ways in which the same Arabic word is written. */
export function normalise(text: string): string {
  return text
    .toLowerCase()
    .replace(/[\u064B-\u0652\u0640]/g, '')
    .replace(/[أإآ]/g, 'ا')
    .replace(/ى/g, 'ي')
    .replace(/ة/g, 'ه');
}

/** Too frequent to say anything; among them what an apostrophe leaves of "isn't" and its like. */
const FAQ_STOP_WORDS = new Set(
  [
    'the and for with you your can how what why does nuvel yet not isn hasn don didn has have this',
    'that are was will get there any from into when they them who but',
    'نوفيل على الى إلى من في عن هل ماذا كيف لماذا التي الذي هذا هذه بعد',
  ]
    .join(' ')
    .split(' ')
    .map(normalise),
);

/** The words of a text that can be compared, without the article of longer Arabic words. */
export function words(text: string): Set<string> {
  const runs = normalise(text).match(/[\p{L}\p{N}]+/gu) ?? [];
  return new Set(
    runs
      .map((run) => run.replace(/^ال(?=\p{L}{3})/u, ''))
      .filter((run) => run.length >= MIN_WORD_LENGTH && !FAQ_STOP_WORDS.has(run)),
  );
}

type EntryWords = { question: Set<string>; answer: Set<string> };
const knownWords = new WeakMap<FaqEntry, EntryWords>();

function wordsOf(entry: FaqEntry): EntryWords {
  let known = knownWords.get(entry);
  if (!known) {
    known = {
      question: words(`${entry.q_en} ${entry.q_ar}`),
      answer: words(`${entry.a_en} ${entry.a_ar}`),
    };
    knownWords.set(entry, known);
  }
  return known;
}

function overlap(asked: Set<string>, entry: FaqEntry): number {
  const { question, answer } = wordsOf(entry);
  let points = 0;
  for (const word of asked) {
    if (question.has(word)) points += POINTS_IN_QUESTION;
    else if (answer.has(word)) points += POINTS_IN_ANSWER;
  }
  return points;
}

/** The entries that may already answer a message to support, the best one first. */
export function suggestFaqs(text: string, entries: readonly FaqEntry[], limit = 3): FaqEntry[] {
  if (text.trim().length < MIN_TEXT_LENGTH) return [];

  // Equal scores keep the order in which they were entered: those that a rule names come first.
  const scores = new Map<string, number>();
  const add = (id: string, points: number) => scores.set(id, (scores.get(id) ?? 0) + points);
  for (const [id, pattern] of FAQ_INTENT_RULES) if (pattern.test(text)) add(id, POINTS_FOR_INTENT);

  const asked = words(text);
  const entryOf = new Map<string, FaqEntry>();
  for (const entry of entries) {
    entryOf.set(entry.id, entry);
    const points = overlap(asked, entry);
    if (points > 0) add(entry.id, points);
  }

  return [...scores]
    .filter(([, score]) => score >= ENOUGH_POINTS)
    .sort(([, a], [, b]) => b - a)
    .flatMap(([id]) => entryOf.get(id) ?? [])
    .slice(0, limit);
}
