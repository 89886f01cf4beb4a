import type { ServiceDeliverables } from '@/core/records/services';

const same = (label: string) => ({ ar: label, en: label });

/** What a seller can hand over, by the key that the server keeps. */
export const DELIVERABLE_FORMATS: Record<string, { ar: string; en: string }> = {
  png: same('PNG'),
  jpg: same('JPG'),
  pdf: same('PDF'),
  svg: same('SVG'),
  psd: same('PSD (Photoshop)'),
  ai: same('AI (Illustrator)'),
  docx: same('Word (DOCX)'),
  google_doc: { ar: 'مستند Google', en: 'Google Doc' },
  mp4: same('MP4'),
  mov: same('MOV'),
  source_code: { ar: 'الكود المصدري', en: 'Source code' },
  zip: { ar: 'ملف ZIP', en: 'ZIP file' },
  deployed_link: { ar: 'رابط منشور (يعمل مباشرة)', en: 'Deployed link' },
  xlsx: same('Excel (XLSX)'),
  csv: same('CSV'),
  google_sheet: { ar: 'جدول Google', en: 'Google Sheet' },
};

export type DeliverablesSummary = {
  formats: string[];
  sourceLine: string | null;
  note: string | null;
};

/** The seller's promise in words; null when there is none. */
export function deliverablesSummary(
  deliverables: ServiceDeliverables | null | undefined,
  ar: boolean,
): DeliverablesSummary | null {
  if (!deliverables) return null;
  const formats = (deliverables.formats ?? [])
    .filter((key) => key.trim())
    .map((key) => DELIVERABLE_FORMATS[key]?.[ar ? 'ar' : 'en'] ?? key);
  const sourceLine = sourceFilesLine(deliverables.source_files, ar);
  const note = deliverables.quantity_note?.trim() || null;
  return formats.length > 0 || sourceLine || note ? { formats, sourceLine, note } : null;
}

function sourceFilesLine(included: boolean | null | undefined, ar: boolean): string | null {
  if (included === true) return ar ? 'تشمل الملفات المصدرية' : 'Source files included';
  if (included === false) return ar ? 'لا تشمل الملفات المصدرية' : 'Source files not included';
  return null;
}
