import { isAr } from '@/core/words';

const ARABIC_HEADINGS = [
  'ما أحتاجه:',
  'لأي نشاط أو هدف:',
  'ما أريد استلامه في النهاية (ملفات أو نتيجة):',
  'أمثلة أو تفضيلات:',
];
const ENGLISH_HEADINGS = [
  'What I need:',
  "What it's for (business or goal):",
  'What I want to receive at the end (files or result):',
  'Examples or preferences:',
];

/** Headings with room below each, for those who don't know where to begin. */
export const BRIEF_TEMPLATE = `${(isAr ? ARABIC_HEADINGS : ENGLISH_HEADINGS).join('\n\n')}\n`;

/** How much of a brief the buyer wrote: without the template's headings, white space counted once. */
export function writtenLength(brief: string): number {
  const own = [...ARABIC_HEADINGS, ...ENGLISH_HEADINGS].reduce(
    (text, heading) => text.replaceAll(heading, ' '),
    brief,
  );
  return own.replace(/\s+/g, ' ').trim().length;
}
