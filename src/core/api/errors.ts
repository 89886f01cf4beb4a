import { isAxiosError } from 'axios';
import { isFileGone } from '@/device/upload';
import { isNoResponseError } from '../connectivity';
import { isOpenEnded } from '../reads/lateOutcome';
import { AR_UNITS, formatCount, isAr, t } from '../words';
import { errorAnswer, isRefusal, type ValidationEntry, WordedFailure } from './errorBody';
import { signInRefusalMessage } from './signInRefusals';

export const DEFAULT_RETRY_AFTER_SECONDS = 60;
const MAX_RETRY_AFTER_SECONDS = 3600;

export function genericError(): string {
  return t(
    'حدث خطأ غير متوقع. يرجى المحاولة مرة أخرى.',
    'An unexpected error occurred. Please try again.',
  );
}

/** The one message, in the interface language, that a screen shows for a failure. */
export function getApiError(failure: unknown, fallback?: string): string {
  if (failure instanceof WordedFailure) return failure.message;
  if (isFileGone(failure)) {
    return t(
      'لم يعد بالإمكان قراءة هذا الملف. اختره من جديد.',
      "This file can't be read any more. Choose it again.",
    );
  }
  if (isOpenEnded(failure) && !isRefusal(failure)) {
    return t(
      'انقطع الاتصال قبل أن يصل الرد، وربما تم الأمر. تأكّد منه عند عودة الاتصال.',
      "The connection dropped before an answer came, so this may have gone through. Check when you're back online.",
    );
  }
  if (isTimeout(failure)) {
    return t(
      'استغرق الأمر وقتاً أطول من المعتاد. تحقّق من اتصالك وحاول مرة أخرى، وإن كنت ترفع ملفاً فجرّب ملفاً أصغر.',
      'This took too long. Check your connection and try again; if you are uploading, try a smaller file.',
    );
  }
  if (isNoResponseError(failure)) {
    return t(
      'لا يوجد اتصال بالإنترنت. تحقّق من اتصالك وحاول مرة أخرى.',
      'No connection. Check your internet and try again.',
    );
  }
  const refusal = messageForAuthCode(failure);
  if (refusal) return refusal;
  const wait = rateLimitWaitSeconds(failure);
  if (wait !== null) return rateLimitedMessage(wait, isAr);

  const answer = errorAnswer(failure);
  const detail = answer?.body.detail;
  const otherwise = fallback ?? genericError();
  if (typeof detail === 'string') return localizeServerText(detail, isAr) || otherwise;
  if (Array.isArray(detail) && detail.length > 0) {
    return [...new Set(detail.map(describeValidationEntry))].join('\n');
  }
  if (answer?.status === 413) {
    return t(
      'الملف أكبر من الحجم المسموح. اختر ملفاً أصغر (الصور حتى ١٠ ميغابايت) وحاول مرة أخرى.',
      'The file is bigger than allowed. Choose a smaller one (photos up to 10 MB) and try again.',
    );
  }
  return otherwise;
}

function isTimeout(failure: unknown): boolean {
  return isAxiosError(failure) && !failure.response && failure.code === 'ETIMEDOUT';
}

/** Worth another try later: no answer, too many calls, or a server in trouble. */
export function isTransientApiError(failure: unknown): boolean {
  if (!isAxiosError(failure)) return false;
  const status = errorAnswer(failure)?.status;
  return status === undefined || status === 429 || status >= 500;
}

export function imagePickerErrorMessage(code: string): string {
  return code === 'permission'
    ? t(
        'لا يملك نوفيل إذن الوصول إلى الصور. يرجى السماح به من إعدادات الجهاز ثم المحاولة مرة أخرى.',
        'Nuvel does not have permission to access your photos. Please allow it in your device settings and try again.',
      )
    : t(
        'تعذّر فتح معرض الصور. يرجى المحاولة مرة أخرى.',
        'Could not open your photo gallery. Please try again.',
      );
}

// ---- Refused sign-ins ----

/** Why the server refused a sign-in, as a code that screens can act on. */
export function authErrorCode(failure: unknown): string | null {
  return errorAnswer(failure)?.headers['x-auth-error'] || null;
}

export function messageForAuthCode(failure: unknown): string | null {
  const code = authErrorCode(failure);
  return code && signInRefusalMessage(code, errorAnswer(failure)?.headers['x-auth-provider']);
}

// ---- Too many calls ----

/** The wait that a "retry-after" header names; one minute when it can't be read. */
export function retryAfterSeconds(value: unknown): number {
  const seconds = typeof value === 'number' ? value : Number.parseInt(String(value ?? ''), 10);
  if (!Number.isFinite(seconds) || seconds <= 0) return DEFAULT_RETRY_AFTER_SECONDS;
  return Math.min(Math.ceil(seconds), MAX_RETRY_AFTER_SECONDS);
}

export function rateLimitWaitSeconds(failure: unknown): number | null {
  const answer = errorAnswer(failure);
  return answer?.status === 429 ? retryAfterSeconds(answer.headers['retry-after']) : null;
}

export function rateLimitedMessage(seconds: number, ar: boolean): string {
  const phrase = minutesPhrase(seconds, ar);
  return ar
    ? `محاولات كثيرة خلال وقت قصير. حاول مرة أخرى ${phrase}. (قد يحدث هذا أيضاً عندما يشترك عدة مستخدمين في نفس شبكة الإنترنت.)`
    : `Too many attempts in a short time. Try again ${phrase}. (This can also happen when several people share one internet connection.)`;
}

export function retryButtonLabel(seconds: number, ar: boolean): string {
  return `${ar ? 'حاول مرة أخرى' : 'Try again'} ${minutesPhrase(seconds, ar)}`;
}

/** The number stands in Latin digits in both languages. */
function minutesPhrase(seconds: number, ar: boolean): string {
  const minutes = Math.max(1, Math.ceil(seconds / 60));
  if (!ar) return minutes === 1 ? 'in a minute' : `in ${minutes} minutes`;
  const [singular, dual, plural] = AR_UNITS.minute;
  if (minutes === 1) return `بعد ${singular}`;
  if (minutes === 2) return `بعد ${dual}`;
  return `بعد ${minutes} ${minutes <= 10 ? plural : singular}`;
}

// ---- Rejected values ----

const LOCATION_WORDS = ['body', 'query', 'path', 'header', 'cookie', 'field'];

const FIELD_LABELS: Record<string, readonly [arabic: string, english: string]> = {
  email: ['البريد الإلكتروني', 'Email'],
  username: ['اسم المستخدم', 'Username'],
  password: ['كلمة المرور', 'Password'],
  first_name: ['الاسم الأول', 'First name'],
  last_name: ['اسم العائلة', 'Last name'],
  terms_accepted: ['الموافقة على الشروط', 'Terms acceptance'],
};

/** Messages to stand under the fields of a form; the first one of a field counts. */
export function getFieldErrors(failure: unknown): Record<string, string> {
  const messages: Record<string, string> = {};
  const detail = errorAnswer(failure)?.body.detail;
  if (!Array.isArray(detail)) return messages;
  for (const entry of detail) {
    const field = fieldOf(entry);
    if (!field || Object.hasOwn(messages, field)) continue;
    const message = describeValidationEntry(entry);
    const label = `${fieldLabel(field) ?? humanizeKey(field)}: `;
    messages[field] = message.startsWith(label) ? message.slice(label.length) : message;
  }
  return messages;
}

/** "first_name" gives "First name". */
export function humanizeKey(key: string): string {
  const words = key.replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

function fieldLabel(field: string): string | undefined {
  return Object.hasOwn(FIELD_LABELS, field) ? FIELD_LABELS[field]?.[isAr ? 0 : 1] : undefined;
}

function fieldOf({ loc }: ValidationEntry): string | null {
  const last = loc?.at(-1);
  return typeof last === 'string' && !LOCATION_WORDS.includes(last) ? last : null;
}

function describeValidationEntry(entry: ValidationEntry): string {
  const field = fieldOf(entry);
  const message = (entry.msg ?? '').replace('Value error, ', '').trim();
  if (field === 'username' && message.includes('should match pattern')) {
    return t(
      'اسم المستخدم: حروف عربية أو إنجليزية وأرقام و _ و - فقط.',
      'Username: Arabic or English letters, numbers, _ and - only.',
    );
  }
  return isAr ? describeInArabic(entry, field, message) : describeInEnglish(entry, field, message);
}

function describeInEnglish(entry: ValidationEntry, field: string | null, message: string): string {
  if (!message) return 'Please check the value you entered.';
  if (hasArabic(message)) return localizeServerText(message, false) ?? message;
  // Nobody has typed an id, nor heard its name.
  if (entry.ctx?.ar || !field || field.endsWith('_id')) return message;
  return `${fieldLabel(field) ?? humanizeKey(field)}: ${message}`;
}

function describeInArabic(entry: ValidationEntry, field: string | null, message: string): string {
  const { ar: isFinal, min_length: min, max_length: max } = entry.ctx ?? {};
  const label = field && !isFinal ? fieldLabel(field) : undefined;
  const labelled = (text: string) => (label ? `${label}: ${text}` : text);

  if (entry.msg_ar) return labelled(entry.msg_ar);
  if (message.includes('should match pattern')) return labelled('الصيغة غير صحيحة.');
  if (message.includes('at least') && min !== undefined) {
    return labelled(`يجب ألا يقل النص عن ${min} أحرف.`);
  }
  if (message.includes('at most') && max !== undefined) {
    return labelled(`يجب ألا يزيد النص عن ${formatCount(max)} حرفاً.`);
  }
  if (message.includes('valid email')) return 'يرجى إدخال بريد إلكتروني صحيح.';
  if (hasArabic(message)) return localizeServerText(message, true) ?? message;
  return labelled('يرجى مراجعة قيمة هذا الحقل.');
}

// ---- Texts of the server ----

const ARABIC_LETTER = /[\u0621-\u064A\u0671-\u06D3\u06FA-\u06FF]/g;
const LATIN_LETTER = /[A-Za-z]/g;
// Between the languages stands a slash with blanks around it, or only the end of a sentence.
const PART_END = /\s+\/\s+|(?<=[.!?؟])\s+/;

/**
 * The half of a server text that is in the wanted language. Null for an English-only text where
 * Arabic is wanted: the caller then has better words of its own.
 */
export function localizeServerText(text: string, ar: boolean): string | null {
  const whole = text.trim();
  const { arabic, latin } = countLetters(whole);
  if (arabic === 0) return ar && latin > 0 ? null : whole;
  if (latin === 0) return whole;

  const parts = whole.split(PART_END).filter(Boolean);
  const kept = parts.filter((part) => {
    const letters = countLetters(part);
    return ar ? letters.arabic >= letters.latin : letters.latin > letters.arabic;
  });
  return kept.length === 0 || kept.length === parts.length ? whole : kept.join(' ');
}

function countLetters(text: string): { arabic: number; latin: number } {
  return {
    arabic: text.match(ARABIC_LETTER)?.length ?? 0,
    latin: text.match(LATIN_LETTER)?.length ?? 0,
  };
}

function hasArabic(text: string): boolean {
  return /[\u0600-\u06FF]/.test(text);
}
