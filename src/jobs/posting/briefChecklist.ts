import { positiveAmount } from '@/listing/prices/priceTexts';

/** Fewest written characters of a project's description. */
export const BRIEF_MIN_CHARS = 100;

export type BriefChecklistItem = {
  key: 'deliverables' | 'budget' | 'deadline' | 'examples';
  done: boolean;
  ar: string;
  en: string;
};

const DIGIT = /[0-9\u0660-\u0669\u06F0-\u06F9]/;
const ENGLISH_NUMBER =
  /\b(one|two|three|four|five|six|seven|eight|nine|ten|dozen|hundred|thousand)\b/i;
const ARABIC_NUMBER =
  /(^|[\s،,.(])[وب]?(واحد|اثنين|اثنان|ثلاث|[اأ]ربع|خمس|ست|سبع|ثمان|تسع|عشر|مئة|مائة|[اأ]لف)[ةه]?(?=$|[\s،,.)])/;
const EXAMPLES =
  /example|reference|sample|style|similar|file|مثال|[أا]مثلة|نموذج|مرجع|ستايل|[أا]سلوب|مشابه|ملف|صور/i;

const saysHowMany = (text: string) =>
  [DIGIT, ENGLISH_NUMBER, ARABIC_NUMBER].some((number) => number.test(text));

export type Brief = {
  description: string;
  /** As the project form measures it. */
  writtenLength: number;
  price: string | number | null | undefined;
  deadline: string | null | undefined;
  duration: string | number | null | undefined;
};

/** What a project should tell so that good offers come. */
export function briefChecklist(brief: Brief): BriefChecklistItem[] {
  const { description, writtenLength, price, deadline, duration } = brief;
  return [
    {
      key: 'deliverables',
      done: writtenLength >= BRIEF_MIN_CHARS && saysHowMany(description),
      ar: 'ما تريد استلامه، بالأرقام إن أمكن (مثل: ٣ مقترحات، موقع من ٥ صفحات)',
      en: 'What you want delivered, in numbers where you can (e.g. 3 concepts, a 5-page site)',
    },
    { key: 'budget', done: positiveAmount(price) !== null, ar: 'الميزانية', en: 'Budget' },
    {
      key: 'deadline',
      done: Boolean(deadline || duration),
      ar: 'موعد التسليم أو المدة المتوقعة',
      en: 'Deadline or expected duration',
    },
    {
      key: 'examples',
      done: EXAMPLES.test(description),
      ar: 'أمثلة أو أسلوب تفضّله أو ملفات لديك',
      en: 'Examples, a style you like, or files you have',
    },
  ];
}
