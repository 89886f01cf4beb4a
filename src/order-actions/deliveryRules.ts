import { attachmentFilename } from '@/core/api/filesApi';
import { fileNameIn } from '@/core/fileNames';
import type { UploadedFile } from '@/core/records/messages';
import { bidiIsolate, formatCount, t } from '@/core/words';
import { formatCount as countIn } from '@/ui/money';

/** Characters, without the blanks around. */
export const DELIVERY_MESSAGE_MIN_CHARS = 5;
export const DELIVERY_MESSAGE_MAX_CHARS = 5000;
/** Photos, files and links together. */
export const MAX_ORDER_DELIVERABLES = 20;
/** Of a delivery that is nothing but its message. */
const WORDLESS_MIN_CHARS = 30;
const WORDLESS_MIN_WORDS = 4;

export const MAX_DELIVERY_UPLOAD_MB = 10;
export const MAX_DELIVERY_UPLOAD_BYTES = MAX_DELIVERY_UPLOAD_MB * 1024 * 1024;

// ---- Files ----

export function deliveryFileTooLarge(size: number | null | undefined, ar: boolean): string | null {
  if (!size || size <= MAX_DELIVERY_UPLOAD_BYTES) return null;
  const cap = countIn(MAX_DELIVERY_UPLOAD_MB, ar);
  return ar
    ? `حجم الملف أكبر من ${cap} ميغابايت. اختر صورة أصغر، أو شارك رابطاً من Google Drive أو Dropbox أو WeTransfer.`
    : `That file is larger than ${cap} MB. Pick a smaller photo, or share a Google Drive, Dropbox or WeTransfer link.`;
}

export function noRoomForFiles(): string {
  return t('وصلت إلى الحدّ الأقصى لعدد الملفات.', 'You have reached the maximum number of files.');
}

export function combineDeliverables(first: readonly string[], second: readonly string[]): string[] {
  return [...new Set([...first, ...second])];
}

/** An uploaded file by its name, a link as it is. */
export const deliverableLabel = (url: string): string =>
  attachmentFilename(url) ? fileNameIn(url) : url;

// ---- What the seller types ----

const WEB_LINK = /^https?:\/\/[^\s/?#]*[\p{L}\p{N}]\S*$/iu;

/** One link a line; it leads somewhere, so it names a host and has no blanks. */
export function parseFileUrls(text: string): { valid: string[]; invalid: string[] } {
  const lines = text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  return {
    valid: lines.filter((line) => WEB_LINK.test(line)),
    invalid: lines.filter((line) => !WEB_LINK.test(line)),
  };
}

/** Words have two letters at least, of any script. */
export function countWords(text: string): number {
  return text.split(/\s+/).filter((piece) => (piece.match(/\p{L}/gu)?.length ?? 0) >= 2).length;
}

export type DeliveryDraft = {
  message: string;
  /** As typed, one a line. */
  links: string;
  photos: UploadedFile[];
  files: UploadedFile[];
};

/** What the buyer gets: photos, files, links, each once. */
export function deliverablesOf({ photos, files, links }: DeliveryDraft): string[] {
  const uploads = [...photos, ...files].map(({ url }) => url);
  return combineDeliverables(uploads, parseFileUrls(links).valid);
}

/** Why a delivery can't be sent yet. */
export function deliveryProblem(draft: DeliveryDraft): string | null {
  const message = draft.message.trim();
  if (message.length < DELIVERY_MESSAGE_MIN_CHARS) {
    const min = formatCount(DELIVERY_MESSAGE_MIN_CHARS);
    return t(
      `يجب أن تكون الرسالة ${min} أحرف على الأقل`,
      `Message must be at least ${min} characters`,
    );
  }
  if (message.length > DELIVERY_MESSAGE_MAX_CHARS) {
    return t(
      `الرسالة طويلة جدّاً (الحدّ الأقصى ${formatCount(DELIVERY_MESSAGE_MAX_CHARS)} حرف)`,
      `Message too long (max ${DELIVERY_MESSAGE_MAX_CHARS} characters)`,
    );
  }
  const { invalid } = parseFileUrls(draft.links);
  if (invalid.length > 0) {
    const lines = invalid.join(', ');
    return t(
      `روابط غير صالحة: ${bidiIsolate(lines)}. يجب أن تبدأ بـ ${bidiIsolate('https://')}`,
      `Invalid URLs: ${lines}. Must start with https://`,
    );
  }
  const count = deliverablesOf(draft).length;
  if (count > MAX_ORDER_DELIVERABLES) {
    const max = formatCount(MAX_ORDER_DELIVERABLES);
    return t(`عدد الملفّات يتجاوز الحدّ الأقصى (${max})`, `Too many files (max ${max})`);
  }
  const saysEnough =
    message.length >= WORDLESS_MIN_CHARS && countWords(message) >= WORDLESS_MIN_WORDS;
  if (count > 0 || saysEnough) return null;
  return t(
    'أرفق العمل (ملفاً أو رابطاً)، أو اكتب وصفاً من ٣٠ حرفاً و٤ كلمات على الأقل.',
    'Attach the work (a file or a link), or write a description of at least 30 characters and 4 words.',
  );
}
