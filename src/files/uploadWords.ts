import { bidiIsolate, isAr, ltrIsolate, numberFormat, ownDirection } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { formatCount } from '@/ui/money';
import {
  CHAT_VIDEO_MAX_MB,
  DELIVERY_MAX_MB,
  type FileCandidate,
  fileExtension,
  hiddenProgramExt,
  KB,
  MAX_FILES_PER_MESSAGE,
  MAX_UPLOAD_SIZE_MB,
  MB,
  resolveExtension,
  type UploadPurpose,
  uploadCapMb,
} from './uploadKinds';

// ---- Names ----

/** The name under which a file is uploaded: it always has an extension. */
export function uploadFileName(file: FileCandidate, purpose: UploadPurpose): string {
  const name = (file.name ?? '').trim();
  if (fileExtension(name)) return name;
  return `${name || 'file'}.${resolveExtension(name, file.type, purpose) ?? 'bin'}`;
}

/** Cut in the middle, so that its beginning, its end and its extension can be read. */
export function shortFileName(name: string | null | undefined, max = 32): string {
  const letters = [...(name ?? '')];
  if (letters.length <= max) return letters.join('');
  const dot = letters.lastIndexOf('.');
  const hasExtension = dot > 0 && letters.length - dot <= 6;
  const extension = hasExtension ? letters.slice(dot) : [];
  const stem = hasExtension ? letters.slice(0, dot) : letters;
  const keep = Math.max(4, max - extension.length - 1);
  const head = Math.ceil(keep * 0.6);
  return [...stem.slice(0, head), '…', ...stem.slice(head - keep), ...extension].join('');
}

/** The same for a line that has room for so many letters of the usual size. */
export const fileNameInLine = (name: string | null | undefined, letters: number) =>
  shortFileName(name, Math.floor(letters / Math.max(1, fontScale())));

// ---- What is wrong with a file ----

/** Why a picked file can't be uploaded; null when it can. */
export function pickedFileProblem(
  file: FileCandidate,
  purpose: UploadPurpose,
  ar = isAr,
): string | null {
  const program = hiddenProgramExt(file.name);
  if (program) {
    return ar
      ? `يخفي نوع برنامج (${ltrIsolate(`.${program}`)}) داخل اسمه، لذلك لا يمكن إرساله. إن كان الملف آمناً فأعد تسميته من دون «${ltrIsolate(`.${program}`)}».`
      : `A program type (.${program}) is hidden in its name, so it can't be sent. If the file is safe, rename it without “.${program}”.`;
  }
  if (!resolveExtension(file.name, file.type, purpose)) return refusedTypeMessage(purpose, ar);
  if (file.size === 0) return ar ? 'هذا الملف فارغ.' : 'This file is empty.';
  return tooLargeMessage(file.size, ar, uploadCapMb(file.name, purpose));
}

export function refusedTypeMessage(purpose: UploadPurpose, ar = isAr): string {
  if (purpose === 'project') {
    return ar
      ? 'يقبل المشروع الصور (JPG وPNG وWebP) وملفات PDF فقط.'
      : 'Projects accept images (JPG, PNG, WebP) and PDF files only.';
  }
  if (purpose === 'delivery') {
    return ar
      ? 'لا يمكن تسليم هذا النوع من الملفات. يمكنك رفع الصور وملفات PDF وOffice وOpenDocument وZIP/RAR/7z والملفات النصية وCSV والترجمات وJSON وملفات التصميم (PSD وAI وEPS وSVG) والصوت والفيديو والخطوط وملفات CAD (DWG وDXF).'
      : "This file type can't be delivered. You can upload images, PDF, Office and OpenDocument files, ZIP/RAR/7z, text, CSV, subtitles, JSON, design files (PSD, AI, EPS, SVG), audio, video, fonts and CAD (DWG, DXF) files.";
  }
  return ar
    ? 'لا يمكن إرفاق هذا النوع من الملفات. يمكنك إرسال الصور وملفات PDF وWord وExcel وPowerPoint وZIP وCSV والملفات النصية.'
    : "This file type can't be attached. You can send images, PDF, Word, Excel, PowerPoint, ZIP, CSV or text files.";
}

export function tooLargeMessage(
  size: number | null | undefined,
  ar = isAr,
  capMb = MAX_UPLOAD_SIZE_MB,
): string | null {
  if (!size || size <= capMb * MB) return null;
  return ar
    ? `حجم الملف أكبر من ${formatCount(capMb, true)} ميغابايت. اختر ملفاً أصغر، أو شارك رابطاً من Google Drive أو Dropbox أو WeTransfer.`
    : `That file is larger than ${capMb} MB. Choose a smaller one, or share a Google Drive, Dropbox or WeTransfer link.`;
}

/** Says which of several files a problem is about. */
export function namedProblem(name: string | null | undefined, problem: string, ar = isAr): string {
  const short = shortFileName(name, 40);
  if (!short) return problem;
  const shown = bidiIsolate(short);
  const named = ar
    ? `«${shown}»: ${problem}`
    : `“${shown}”: ${problem.charAt(0).toLowerCase()}${problem.slice(1)}`;
  return ownDirection(named, ar);
}

export function allowedTypesHint(purpose: UploadPurpose, ar = isAr): string {
  const cap = formatCount(MAX_UPLOAD_SIZE_MB, ar);
  if (purpose === 'delivery') {
    const large = formatCount(DELIVERY_MAX_MB, ar);
    return ar
      ? `صور وPDF وOffice وZIP/RAR/7z وملفات التصميم والصوت والفيديو: الفيديو والصوت والأرشيف والتصميم حتى ${large} ميغابايت، وغيرها حتى ${cap}.`
      : `Images, PDF, Office, ZIP/RAR/7z, design, audio and video: video, audio, archives and design up to ${large} MB, others up to ${cap} MB.`;
  }
  const video = formatCount(CHAT_VIDEO_MAX_MB, ar);
  const files = formatCount(MAX_FILES_PER_MESSAGE, ar);
  return ar
    ? `صور وفيديو وPDF وWord وExcel وPowerPoint وZIP وCSV ونصوص، حتى ${cap} ميغابايت للملف (الفيديو حتى ${video}) و${files} ملفات في الرسالة.`
    : `Images, video, PDF, Word, Excel, PowerPoint, ZIP, CSV or text, up to ${cap} MB each (video up to ${video} MB), ${files} files a message.`;
}

/** As chips and bubbles write it, at most one decimal; empty when the size isn't known. */
export function formatFileSize(bytes: number | null | undefined, ar = isAr): string {
  if (!bytes || !(bytes > 0)) return '';
  if (bytes < KB) return ar ? `${formatCount(bytes, true)} بايت` : `${bytes} B`;
  if (bytes < MB) return `${formatCount(Math.round(bytes / KB), ar)} ${ar ? 'ك.ب' : 'KB'}`;
  const tenths = Math.round((bytes / MB) * 10);
  const size =
    tenths % 10 === 0 ? formatCount(tenths / 10, ar) : numberFormat(ar, 1).format(tenths / 10);
  return `${size} ${ar ? 'م.ب' : 'MB'}`;
}
