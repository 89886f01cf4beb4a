export const MAX_SCREENING_QUESTIONS = 2;
/** In characters. */
export const SCREENING_QUESTION_MAX = 200;

type Example = { ar: string; en: string };

const ANY_CATEGORY: Example[] = [
  {
    ar: 'ما خبرتك في عمل مشابه؟ أرسل مثالاً.',
    en: 'What is your experience with similar work? Share an example.',
  },
  { ar: 'ماذا تحتاج مني لتبدأ؟', en: 'What do you need from me to start?' },
];

/** By the category's English name. */
const EXAMPLES: Record<string, Example[]> = {
  'Writing & Translation': [
    {
      ar: 'ما خبرتك في هذا النوع من النصوص؟ أرسل مثالاً.',
      en: 'What is your experience with this kind of text? Share an example.',
    },
    {
      ar: 'بأي صيغة ستسلّم العمل (وورد، PDF…)؟',
      en: 'In which format will you deliver (Word, PDF…)?',
    },
  ],
  'Design & Creative': [
    {
      ar: 'كم مقترحاً أولياً ستقدّم، وكم تعديلاً يشمل السعر؟',
      en: 'How many first concepts, and how many revisions does the price include?',
    },
    {
      ar: 'هل تسلّم الملفات المصدرية (AI / PSD)؟',
      en: 'Do you deliver the source files (AI / PSD)?',
    },
  ],
  'Programming & Tech': [
    {
      ar: 'ما التقنيات التي ستستخدمها، ولماذا؟',
      en: 'Which technologies will you use, and why?',
    },
    { ar: 'أرسل رابط مشروع مشابه نفّذته.', en: 'Share a similar project you built.' },
  ],
  'AI Services': [
    {
      ar: 'ما الأداة أو النموذج الذي ستستخدمه؟',
      en: 'Which tool or model will you use?',
    },
    {
      ar: 'كيف ستتأكد من دقة النتيجة؟',
      en: 'How will you check the result is accurate?',
    },
  ],
  'Video & Editing': [
    {
      ar: 'كم مدة الفيديو النهائي، وكم تعديلاً يشمل السعر؟',
      en: 'How long is the final video, and how many revisions are included?',
    },
    { ar: 'أرسل مثالاً من أعمالك المشابهة.', en: 'Share an example of similar work.' },
  ],
  'Digital Marketing': [
    {
      ar: 'ما النتائج التي حققتها لعميل مشابه؟',
      en: 'What results did you get for a similar client?',
    },
    { ar: 'ماذا تحتاج مني لتبدأ؟', en: 'What do you need from me to start?' },
  ],
  Audio: [
    { ar: 'هل العمل مباشر أم على ملفات مسجّلة؟', en: 'Live, or on recorded files?' },
    { ar: 'بأي لهجة أو لغة تعمل؟', en: 'Which dialect or language do you work in?' },
  ],
  'Education & Training': [
    {
      ar: 'كيف ستقدّم الدروس (فيديو مسجّل، جلسات مباشرة…)؟',
      en: 'How will you deliver the lessons (recorded video, live sessions…)?',
    },
    {
      ar: 'ما خبرتك في تدريس هذه المادة؟',
      en: 'What is your experience teaching this subject?',
    },
  ],
};

/** Two questions that suit what is asked for. */
export function screeningExamples(category: string | null | undefined, ar: boolean): string[] {
  const examples = category && Object.hasOwn(EXAMPLES, category) ? EXAMPLES[category] : undefined;
  return (examples ?? ANY_CATEGORY).map((example) => (ar ? example.ar : example.en));
}

const isBlank = (question: string) => question.trim() === '';

/** What is sent; null for no questions at all. */
export function screeningPayload(questions: readonly string[]): string[] | null {
  const written = questions.map((question) => question.trim()).filter(Boolean);
  return written.length > 0 ? written : null;
}

/** Puts a question into the first blank row, else below the others; null where there is no room. */
export function withQuestion(questions: readonly string[], question: string): string[] | null {
  const place = questions.findIndex(isBlank);
  if (place >= 0) return questions.map((held, row) => (row === place ? question : held));
  return questions.length < MAX_SCREENING_QUESTIONS ? [...questions, question] : null;
}

/** One more row is offered when all that there are have been used. */
export function canAddQuestion(questions: readonly string[]): boolean {
  return questions.length < MAX_SCREENING_QUESTIONS && !isBlank(questions.at(-1) ?? '');
}
