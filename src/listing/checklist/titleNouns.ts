import { foldTitle } from '../titleRules';

/** Words that name a kind of service at the beginning of a title. */
const SERVICE_NOUNS = new Set(
  [
    ...['تصميم', 'كتابة', 'ترجمة', 'برمجة', 'تطوير', 'مونتاج', 'تعديل', 'تحرير', 'ادارة', 'تسويق'],
    ...['تدقيق', 'تفريغ', 'رسم', 'انشاء', 'عمل', 'تصوير', 'تعليق', 'تعليم', 'تدريس', 'حل'],
    ...['تحليل', 'اعداد', 'صناعة', 'انتاج', 'تنسيق', 'طباعة', 'نسخ', 'ادخال', 'تركيب'],
    ...['design', 'writing', 'translation', 'programming', 'development', 'editing', 'logo'],
    ...['logos', 'video', 'marketing', 'seo', 'voiceover', 'data', 'website', 'app'],
  ].map(foldTitle),
);

/** A comma or sign, a dash or "and" between blanks, or an "and" written onto the next word. */
const BETWEEN_SERVICES = /\s*[,،/+&|]\s*|\s+-\s+|\s+(?:and|و)\s+|\s+و(?=\S)/i;
const AND_THE = /^(?:ال|وال|و)(?=\S{3})/;

function serviceNoun(part: string): string | undefined {
  const [first = ''] = part.trim().split(/\s/, 1);
  const word = foldTitle(first.replace(/[^\p{L}\p{N}_]/gu, ''));
  return [word, word.replace(AND_THE, '')].find((candidate) => SERVICE_NOUNS.has(candidate));
}

/** "Logo design and translation" offers two things at once. */
export function isMultiServiceTitle(title: string | null | undefined): boolean {
  const nouns = (title ?? '')
    .split(BETWEEN_SERVICES)
    .map(serviceNoun)
    .filter((noun) => noun !== undefined);
  return new Set(nouns).size >= 2 || nouns.length >= 3;
}
