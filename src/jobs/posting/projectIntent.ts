/** Whether a project reads like somebody's offer of their own work, and which words gave it away. */
export type ProjectIntent =
  | { looksLikeService: false; matchedPhrase: null }
  | { looksLikeService: true; matchedPhrase: string };

const A_PROJECT: ProjectIntent = { looksLikeService: false, matchedPhrase: null };

/**
 * Rules in a fixed order, of which the first that applies decides: what only sellers say, then what
 * buyers say, then what sounds like an offer.
 */
export function detectProjectIntent(
  title: string | null | undefined,
  description: string | null | undefined,
): ProjectIntent {
  const text = normalizeArabic(`${title ?? ''} ${description ?? ''}`.trim());
  const seller = firstPhrase(SELLER_PHRASES, text) ?? specialistSelfDescription(text);
  if (seller !== null) return { looksLikeService: true, matchedPhrase: seller };
  if (HIRING_SIGNALS.some((rule) => rule.test(text))) return A_PROJECT;
  const offer = firstPhrase(OFFER_SIGNALS, text);
  return offer === null ? A_PROJECT : { looksLikeService: true, matchedPhrase: offer };
}

/** One spelling for what people write in several; the lists below are written so. */
function normalizeArabic(text: string): string {
  return text
    .replace(/[أإآٱ]/g, 'ا')
    .replace(/ة/g, 'ه')
    .replace(/[\u064B-\u0652\u0640]/g, '')
    .toLowerCase();
}

// ---- Patterns ----

const ARABIC = '\\u0600-\\u06FF';
const either = (words: string) => `(?:${words.split(', ').join('|')})`;

/** Whole Arabic words; the character before them belongs to the match. */
const arabicWords = (pattern: string) => new RegExp(`(?:^|[^${ARABIC}])${pattern}(?![${ARABIC}])`);
const englishWords = (pattern: string) => new RegExp(`\\b${pattern}\\b`);
/** Also inside longer words. */
const anywhere = (pattern: string) => new RegExp(pattern);

const PROFESSION = either('مصمم, مبرمج, كاتب, مترجم, مطور, مصور, محرر, مسوق, مهندس');
const LOOKING_FOR_WORK = 'looking for\\s+(?:work|a job|clients)';
const A_JOB_NOT_A_PIECE = [
  '$|[.,،!؟?\\n\\r]|من\\s|في البيت|اونلاين|عن\\s*بعد',
  'بدوام|مناسب|اضافي|جزئي',
].join('|');

const SELLER_PHRASES = [
  arabicWords(`${either('ابحث عن, ادور على, ادور')}\\s+${either('عمل, فرصه, زبائن, زباين, شغل')}`),
  arabicWords(`${either('اريد, اريد ان احصل على, احتاج')}\\s+${either('فرصه, زبائن, زباين, شغل')}`),
  new RegExp(`(?:^|[^${ARABIC}])${either('اريد, احتاج')}\\s+عمل(?=\\s*(?:${A_JOB_NOT_A_PIECE}))`),
  arabicWords(`اطلب(?:ها|ه)?\\s+${either('الان, هسه, مني')}`),
  arabicWords(`${either('لدي, عندي, لدينا, عدنا')}\\s+خبره`),
  arabicWords(
    `جديده?\\s+${either('على, عل, ع')}\\s*${either('البرنامج, التطبيق, المنصه, الموقع, نوفيل')}`,
  ),
  new RegExp(`(?:انا|اني)\\s+${PROFESSION}ه?(?![${ARABIC}])`),
  englishWords(`(?:hire me|i am ${LOOKING_FOR_WORK}|${LOOKING_FOR_WORK})`),
];

const HIRING_SIGNALS = [
  arabicWords(`س?${either('احتاج, نحتاج, محتاج, اريد, نريد, ارغب, اطلب, نطلب, مطلوب')}`),
  anywhere(`ابحث عن\\s*${either('شخص, مستقل, مصمم, مبرمج, كاتب, مترجم, فريق')}`),
  anywhere(either('عندي مشروع, لدي مشروع, مشروعي, لدينا مشروع')),
  englishWords(
    '(?:i need|we need|we are looking for|looking for\\s+(?:a|an|someone)|seeking|hiring|we want|our project|my project)',
  ),
];

const OFFER_VERBS = either(
  'اقدم, اصمم, اكتب, اترجم, انفذ, اوفر, احرر, امنتج, اطور, اعدل, ارتب, اقوم, اسوي, نقدم, نصمم, نكتب, نترجم, ننفذ, نوفر, نحرر, نطور, نسوي',
);

const OFFER_SIGNALS = [
  arabicWords(`س?${OFFER_VERBS}${either('ه, ها, هم, لك, لكم, له, لها')}?`),
  arabicWords(either('الك, الكم')),
  anywhere(either('خدمتي, خدماتي, خبرتي, اعمالي, معرض اعمالي')),
  anywhere(either('راسلني, تواصل معي, كلمني, للتواصل معي, حسب طلب الزبون, حسب طلبك')),
  anywhere(`${either('لك, لكم')}\\s*${either('النص, التصميم, الشعار, المحتوى, الاعلان')}`),
  anywhere(
    `${either('اسعار مناسبه, سعر رخيص, اسعار رخيصه, التسليم سريع, تسليم سريع')}|خلال\\s*[0-9٠-٩]+\\s*${either('ساعه, يوم, ايام')}`,
  ),
  anywhere(either('هذه الخدمه, هذا العرض')),
  englishWords(
    '(?:i will|i can\\s+(?:design|write|create|translate|do)|i offer|i provide|my service|contact me|dm me)',
  ),
];

/** What the first rule that applies has found, from its first letter on. */
function firstPhrase(rules: readonly RegExp[], text: string): string | null {
  for (const rule of rules) {
    const match = rule.exec(text)?.[0];
    if (match !== undefined) return match.replace(new RegExp(`^[^${ARABIC}a-z]+`), '');
  }
  return null;
}

const SPECIALIST = new RegExp(`(?:^|[^${ARABIC}])(متخصصه?)(?![${ARABIC}])`, 'g');
const WANTED_PERSON = new RegExp(
  `${either('مصمم, مبرمج, كاتب, مترجم, مطور, مصور, محرر, مسوق, مهندس, محاسب, مدرس, استاذ, شخص, فريق, شركه, مستقل, بائع, خبير, مختص, احد')}\\s*$`,
);

/** "Specialist in …" speaks of the writer, unless it follows the person who is wanted. */
function specialistSelfDescription(text: string): string | null {
  for (const match of text.matchAll(SPECIALIST)) {
    if (!WANTED_PERSON.test(text.slice(0, match.index))) return match[1] ?? null;
  }
  return null;
}
