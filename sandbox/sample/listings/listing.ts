/** A published service as the sample world writes it down. */
export interface SampleListing {
  slug: string;
  /** The seller's username. */
  by: string;
  /** Subcategory slug. */
  part: string;
  title: string;
  about: string;
  tags: string[];
  /** Basic, standard, premium; revisions -1 = unlimited. */
  packages: [
    name: string,
    description: string,
    priceIqd: number,
    days: number,
    revisions: number,
  ][];
  /** Add-ons from `EXTRAS`, with their prices. */
  extras?: Partial<Record<ExtraName, number>>;
  formats?: string[];
  sourceFiles?: boolean;
  quantity?: string;
  /** Questions that the buyer answers after paying. */
  asks?: string[];
  faq?: [questionAr: string, answerAr: string, questionEn: string, answerEn: string][];
  /** Orders completed so far, and how many of them were reviewed. */
  orders: number;
  reviews: number;
  /** How well it is liked: 5 is nearly always five stars. */
  liked?: 4 | 5;
  pictures?: number;
  /** What they show, where that is not what its part of the market shows. */
  scene?: string;
  /** Uploaded before the server made small sizes of pictures. */
  oldPictures?: boolean;
  promoted?: boolean;
  busy?: boolean;
  /** Published so many days ago; without it the number of orders decides. */
  age?: number;
}

export const EXTRAS = {
  express: { ar: 'تسليم سريع خلال يوم واحد', en: 'Delivered within one day', inDays: 1 },
  soon: { ar: 'تسليم أسرع خلال ٣ أيام', en: 'Faster delivery, within 3 days', inDays: 3 },
  source: { ar: 'الملفات المصدرية القابلة للتعديل', en: 'Editable source files' },
  revision: { ar: 'جولة تعديلات إضافية', en: 'One more round of revisions', extraDays: 1 },
  english: { ar: 'نسخة ثانية باللغة الإنكليزية', en: 'A second version in English', extraDays: 2 },
  arabic: { ar: 'نسخة ثانية باللغة العربية', en: 'A second version in Arabic', extraDays: 2 },
  meeting: { ar: 'مكالمة شرح لمدة ٣٠ دقيقة', en: 'A 30-minute walk-through call' },
  support: { ar: 'دعم لمدة شهر بعد التسليم', en: 'One month of support after delivery' },
  printing: { ar: 'ملف جاهز للطباعة', en: 'Print-ready file', extraDays: 1 },
  subtitles: { ar: 'ترجمة نصية على الفيديو', en: 'Subtitles on the video', extraDays: 1 },
} as const satisfies Record<
  string,
  { ar: string; en: string; inDays?: number; extraDays?: number }
>;

export type ExtraName = keyof typeof EXTRAS;
