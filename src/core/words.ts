import { Platform } from 'react-native';
import { isRtl } from '@/device/direction';

/** The interface language of this run; a switch restarts the app, so it never changes. */
export const isAr: boolean = isRtl;

/** Picks the wording of the interface language, Arabic first. */
export function t<T>(arabic: T, english: T): T {
  return isAr ? arabic : english;
}

/** The same for a text that stands in a table. */
export function say({ ar, en }: { ar: string; en: string }): string {
  return t(ar, en);
}

/** A `textAlign` value; always taken from the names below, never written out. */
export type TextSide = 'left' | 'right';

// The phone mirrors display text, so "left" is its start edge; the browser names the edges.
// The text inside an editable field is mirrored by neither.
const namesEdges = Platform.OS === 'web';
export const textStart = (namesEdges ? 'start' : 'left') as TextSide;
export const textEnd = (namesEdges ? 'end' : 'right') as TextSide;
export const inputStart: TextSide = isAr ? 'right' : 'left';
export const inputLeft: TextSide = 'left';

/** Facts in a row, as a screen reader says them; missing ones are left out. */
export function spokenList(facts: readonly (string | false | null | undefined)[]): string {
  return facts.filter(Boolean).join(t('، ', ', '));
}

/** Between the items of a one-line meta text; longer ones are a `FactsRow`. */
export const META_SEP = '\u00A0\u00A0\u00B7\u00A0 ';

const WORD_JOINER = '\u2060';

/** Breaks at no hyphen, such as the one in a reference. */
export const unbroken = (text: string) => text.replaceAll('-', `-${WORD_JOINER}`);

// ---- Numbers ----

const systemFormats = new Map<string, Intl.NumberFormat>();

function systemFormat(arabic: boolean, fractionDigits?: number): Intl.NumberFormat {
  const key = `${arabic}${fractionDigits ?? ''}`;
  let format = systemFormats.get(key);
  if (!format) {
    format = new Intl.NumberFormat(arabic ? 'ar-IQ' : 'en-US', {
      minimumFractionDigits: fractionDigits,
      maximumFractionDigits: fractionDigits,
    });
    systemFormats.set(key, format);
  }
  return format;
}

const ARABIC_DIGITS = '٠١٢٣٤٥٦٧٨٩';
const ARABIC_MARKS: Record<string, string> = { ',': '\u066C', '.': '\u066B' };

/**
 * Numbers as "ar-IQ" and "en-US" write them. The system's own formatter takes long to get ready on
 * a phone, and the first screen is full of plain numbers: those are written out here.
 */
export function numberFormat(
  arabic: boolean,
  fractionDigits?: 1,
): { format(value: number): string } {
  return {
    format(value) {
      const scaled = fractionDigits ? Math.round(Number(`${value}e1`)) : value;
      if (!Number.isSafeInteger(scaled) || scaled < 0) {
        return systemFormat(arabic, fractionDigits).format(value);
      }
      const whole = String(fractionDigits ? Math.floor(scaled / 10) : scaled);
      const written =
        whole.replace(/\B(?=(?:\d{3})+$)/g, ',') + (fractionDigits ? `.${scaled % 10}` : '');
      return arabic
        ? written.replace(/./g, (mark) => ARABIC_MARKS[mark] ?? ARABIC_DIGITS[Number(mark)]!)
        : written;
    },
  };
}

/** A number that did not come counts as 0. */
const orZero = (value: number) => Number(value) || 0;

export function formatCount(count: number): string {
  return numberFormat(isAr).format(orZero(count));
}

/** In an empty field a bare number would be taken for an entry. */
export const exampleOf = (count: number): string =>
  t(`مثال: ${formatCount(count)}`, `e.g. ${formatCount(count)}`);

export function formatBadgeCount(count: number, max = 99): string {
  if (count <= max) return formatCount(count);
  return isAr ? `+${formatCount(max)}` : `${max}+`;
}

export function formatPercent(value: number, arabic: boolean = isAr): string {
  return numberFormat(arabic).format(orZero(value)) + (arabic ? '\u066A' : '%');
}

export function formatRating(rating: number): string {
  return numberFormat(isAr, 1).format(orZero(rating));
}

/** For who doesn't see the star beside the number. */
export const spokenRating = (rating: string): string => t(`تقييم ${rating}`, `rated ${rating}`);

/** An Arabic noun as it is counted: one, two, three to ten. */
export type CountedNoun = readonly [singular: string, dual: string, plural: string];

export const AR_UNITS = {
  minute: ['دقيقة', 'دقيقتين', 'دقائق'],
  hour: ['ساعة', 'ساعتين', 'ساعات'],
  day: ['يوم', 'يومين', 'أيام'],
  order: ['طلب', 'طلبين', 'طلبات'],
  second: ['ثانية', 'ثانيتين', 'ثوانٍ'],
  proposal: ['عرض سعر', 'عرضي سعر', 'عروض أسعار'],
  project: ['مشروع', 'مشروعين', 'مشاريع'],
  offer: ['عرض', 'عرضين', 'عروض'],
  view: ['مشاهدة', 'مشاهدتين', 'مشاهدات'],
  workSample: ['نموذج عمل', 'نموذجي عمل', 'نماذج أعمال'],
  service: ['خدمة', 'خدمتين', 'خدمات'],
  image: ['صورة', 'صورتين', 'صور'],
  file: ['ملف', 'ملفين', 'ملفات'],
  revision: ['تعديل', 'تعديلين', 'تعديلات'],
  review: ['تقييم', 'تقييمين', 'تقييمات'],
  work: ['عمل', 'عملين', 'أعمال'],
  completedOrder: ['طلب مكتمل', 'طلبين مكتملين', 'طلبات مكتملة'],
  completedProject: ['مشروع منجز', 'مشروعين منجزين', 'مشاريع منجزة'],
} as const satisfies Record<string, CountedNoun>;

export function arabicCount(count: number, [singular, dual, plural]: CountedNoun): string {
  if (count === 1) return singular;
  if (count === 2) return dual;
  const noun = count >= 3 && count <= 10 ? plural : singular;
  return `${numberFormat(true).format(orZero(count))} ${noun}`;
}

/** "3 orders" in the interface's language; nothing when the number did not come. */
export function counted(count: number, noun: CountedNoun, english: string): string {
  if (count === null || Number.isNaN(Number(count))) return '';
  return t(arabicCount(count, noun), `${formatCount(count)} ${english}${count === 1 ? '' : 's'}`);
}

// ---- Texts of both directions ----

// For alignment whole blocks count, with their digits and marks.
const ALIGNING_LETTER =
  /[A-Za-z\u00C0-\u00D6\u00D8-\u00F6\u00F8-\u024F\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFF]/;
const ALIGNING_RTL = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFF]/;

// For the direction of a phrase only letters count; digits and marks are neutral.
const RTL_RANGES =
  '\\u05D0-\\u05EA\\u0620-\\u064A\\u066E-\\u06D3\\u06D5\\u06FA-\\u06FF\\u0750-\\u077F\\u08A0-\\u08C9\\uFB1D-\\uFDFB\\uFE70-\\uFEFC';
const LTR_RANGES = 'A-Za-z\\u00C0-\\u00D6\\u00D8-\\u00F6\\u00F8-\\u024F';
const RTL_LETTER = new RegExp(`[${RTL_RANGES}]`);
const LTR_LETTER = new RegExp(`[${LTR_RANGES}]`);
const STRONG_LETTER = new RegExp(`[${RTL_RANGES}${LTR_RANGES}]`);

/** Alignment of a user's or the server's text by its own script, not the interface's. */
export function contentAlign(text: string | null | undefined): TextSide {
  const letter = text?.match(ALIGNING_LETTER)?.[0];
  if (!letter) return textStart;
  return ALIGNING_RTL.test(letter) === isAr ? textStart : textEnd;
}

const LEFT_TO_RIGHT_ISOLATE = '\u2066';
const FIRST_STRONG_ISOLATE = '\u2068';
const POP_ISOLATE = '\u2069';

/** For a name, number or title inside a sentence of the other language. */
export function bidiIsolate(text: string): string {
  return FIRST_STRONG_ISOLATE + text + POP_ISOLATE;
}

const LEFT_TO_RIGHT_MARK = '\u200E';
const RIGHT_TO_LEFT_MARK = '\u200F';

/** A sentence that begins with a name; otherwise it would run in the direction of that name. */
export function ownDirection(sentence: string, ar = isAr): string {
  return (ar ? RIGHT_TO_LEFT_MARK : LEFT_TO_RIGHT_MARK) + sentence;
}

const FIXED_BLANK = '\u00A0';

/**
 * A plain blank lets groups of digits run from right to left, the last one first: Latin ones in a
 * field of an Arabic phone, Arabic ones even in a text that runs from left to right. A fixed one
 * counts as part of the number.
 */
export function groupsInOrder(number: string): string {
  return number.replace(/([0-9٠-٩]) (?=[0-9٠-٩])/g, `$1${FIXED_BLANK}`);
}

/** The same number as it was typed. */
export function withPlainBlanks(number: string): string {
  return number.replaceAll(FIXED_BLANK, ' ');
}

/** For what reads from left to right in both languages, such as an amount with its sign. */
export function ltrIsolate(text: string): string {
  return LEFT_TO_RIGHT_ISOLATE + groupsInOrder(text) + POP_ISOLATE;
}

/** A username with its sign, which else would wander to its other end; empty without one. */
export function handleOf(username: string | null | undefined): string {
  return username ? ltrIsolate(`@${username}`) : '';
}

/** Begins a line in the interface's direction, which would else take that of a name in it. */
export const lineStart = t('\u200F', '\u200E');

export function countOfLimit(count: number, limit: number): string {
  return ltrIsolate(`${formatCount(count)} / ${formatCount(limit)}`);
}

export type TextDirection = 'rtl' | 'ltr';

export function firstStrongDirection(text: string | null | undefined): TextDirection | undefined {
  const letter = text?.match(STRONG_LETTER)?.[0];
  if (!letter) return undefined;
  return RTL_LETTER.test(letter) ? 'rtl' : 'ltr';
}

/** For a text inside an editable field, where "left" is the left side whichever way the page runs. */
export function typedAlign(text: string): TextSide {
  const direction = firstStrongDirection(text);
  if (!direction) return inputStart;
  return direction === 'rtl' ? 'right' : 'left';
}

export function readsAgainstUi(text: string | null | undefined, arabicUi: boolean): boolean {
  const direction = firstStrongDirection(text);
  return direction !== undefined && (direction === 'rtl') !== arabicUi;
}

/** Puts the value of a "label: value" line on its own line when it is in the other script. */
export function breakForeignTail(text: string): string {
  return text.split('\n').map(breakForeignLine).join('\n');
}

function breakForeignLine(line: string): string {
  const colon = line.indexOf(': ');
  if (colon < 0) return line;
  const label = line.slice(0, colon + 1);
  const value = line.slice(colon + 2);
  const labelDirection = firstStrongDirection(label);
  const valueDirection = firstStrongDirection(value);
  if (!labelDirection || !valueDirection || labelDirection === valueDirection) return line;
  const labelLetter = labelDirection === 'rtl' ? RTL_LETTER : LTR_LETTER;
  return labelLetter.test(value) ? line : `${label}\n${value}`;
}

// ---- Typed digits and phone numbers ----

const ARABIC_DIGIT = /[\u0660-\u0669\u06F0-\u06F9]/g;
/** Comes along when somebody copies a text of the app. */
const INVISIBLE_MARK = /[\u200E\u200F\u202A-\u202E\u2060\u2066-\u2069]/g;

/** Typed text with ASCII digits, whichever keyboard it came from. */
export function toAsciiDigits(text: string): string {
  return text
    .replace(ARABIC_DIGIT, (digit) => String(digit.charCodeAt(0) & 0xf))
    .replace(INVISIBLE_MARK, '');
}

export function asciiDigitsOnly(text: string): string {
  return toAsciiDigits(text).replace(/[^0-9]/g, '');
}

/** "+9647" and nine digits for a recognised Iraqi mobile number, else the cleaned text. */
export function normalizeIraqiPhone(typed: string): string {
  const phone = toAsciiDigits(typed.trim())
    .replace(/[\s\-().]/g, '')
    .replace(/^00/, '+');
  if (phone.startsWith('+9647') && phone.length === 14) return phone;
  if (phone.startsWith('9647') && phone.length === 13) return `+${phone}`;
  if (phone.startsWith('07') && phone.length === 11) return `+964${phone.slice(1)}`;
  if (phone.startsWith('7') && phone.length === 10) return `+964${phone}`;
  return phone;
}

export function isIraqiMobile(typed: string): boolean {
  return /^\+9647[0-9]{9}$/.test(normalizeIraqiPhone(typed));
}
