import type { RequirementQuestion, Subcategory } from '@/core/records/services';
import { say } from '@/core/words';

type TemplateQuestion = {
  ar: string;
  en: string;
  type?: RequirementQuestion['type'];
  optional?: boolean;
};

/** What sellers of each category mostly have to know; by category slug, and one for translations. */
const TEMPLATES = {
  'design-creative': [
    { ar: 'ما اسم العلامة التجارية أو النشاط؟', en: 'What is the brand or business name?' },
    { ar: 'ما الألوان المفضلة لديك؟', en: 'Which colours do you prefer?' },
    {
      ar: 'أرفق أمثلة أو مراجع تعجبك',
      en: 'Attach examples or references you like',
      type: 'file',
      optional: true,
    },
    {
      ar: 'ما الألوان أو الأشياء التي لا تحبها حتى أتجنبها في التصميم؟',
      en: 'Which colours or things do you dislike, so I can avoid them in the design?',
      optional: true,
    },
  ],
  'writing-translation': [
    { ar: 'ما موضوع النص؟', en: 'What is the text about?' },
    { ar: 'كم عدد الكلمات المطلوب تقريباً؟', en: 'Roughly how many words do you need?' },
    { ar: 'من الجمهور المستهدف؟', en: 'Who is the target audience?' },
  ],
  translation: [
    { ar: 'أرفق الملف المراد ترجمته', en: 'Attach the file to translate', type: 'file' },
    {
      ar: 'ما اللغة المطلوب الترجمة إليها؟',
      en: 'Which language should it be translated into?',
    },
  ],
  'video-editing': [
    { ar: 'أرفق المقاطع المراد مونتاجها', en: 'Attach the clips to edit', type: 'file' },
    { ar: 'كم المدة المطلوبة للفيديو النهائي؟', en: 'How long should the final video be?' },
    {
      ar: 'هل تريد موسيقى خلفية؟ وأي نوع؟',
      en: 'Do you want background music? What kind?',
      optional: true,
    },
  ],
  'programming-tech': [
    { ar: 'ما الذي تريد بناءه بالتفصيل؟', en: 'What exactly do you want built?' },
    {
      ar: 'هل يوجد كود حالي أو رابط للمشروع؟',
      en: 'Is there existing code or a link to the project?',
      optional: true,
    },
  ],
  data: [
    { ar: 'أرفق ملف البيانات المصدر', en: 'Attach the source data file', type: 'file' },
    {
      ar: 'ما صيغة الناتج المطلوبة (Excel، CSV، تقرير)؟',
      en: 'Which output format do you need (Excel, CSV, a report)?',
    },
  ],
  other: [
    { ar: 'صف ما تحتاجه بالتفصيل', en: 'Describe what you need in detail' },
    {
      ar: 'أرفق أي ملفات مفيدة',
      en: 'Attach any useful files',
      type: 'file',
      optional: true,
    },
  ],
} satisfies Record<string, TemplateQuestion[]>;

type TemplateKey = keyof typeof TEMPLATES;

/** Two wordings that differ only in blanks and case are one question. */
export const plainQuestion = (text: string) => text.trim().replace(/\s+/g, ' ').toLowerCase();

export function requirementTemplate(
  categorySlug: string,
  subcategory?: Pick<Subcategory, 'slug' | 'name_en' | 'name_ar'> | null,
): RequirementQuestion[] {
  return templateOf(categorySlug, subcategory).map((question) => ({
    question: say(question),
    ...kindOf(question),
  }));
}

function templateOf(
  categorySlug: string,
  subcategory?: Pick<Subcategory, 'slug' | 'name_en' | 'name_ar'> | null,
): readonly TemplateQuestion[] {
  const key = Object.hasOwn(TEMPLATES, categorySlug) ? (categorySlug as TemplateKey) : 'other';
  const translates =
    subcategory != null &&
    (`${subcategory.slug} ${subcategory.name_en}`.toLowerCase().includes('translation') ||
      subcategory.name_ar?.includes('ترجمة'));
  return TEMPLATES[key === 'writing-translation' && translates ? 'translation' : key];
}

const kindOf = ({ type = 'text', optional = false }: TemplateQuestion) => ({
  type,
  required: !optional,
  options: [],
});

const KINDS = new Map(
  Object.values<readonly TemplateQuestion[]>(TEMPLATES)
    .flat()
    .flatMap((question) =>
      [question.ar, question.en].map((text) => [plainQuestion(text), kindOf(question)] as const),
    ),
);

/** How the buyer answers: as a ready-made question with these words says, else in writing. */
export const questionKind = (text: string): Omit<RequirementQuestion, 'question'> =>
  KINDS.get(plainQuestion(text)) ?? kindOf({ ar: text, en: text });
