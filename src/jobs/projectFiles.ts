import type { JobAttachment } from '@/core/records/projects';
import { numberFormat } from '@/core/words';

export const PROJECT_MAX_FILES = 5;

const KB = 1024;
const MB = 1024 * KB;

export function formatFileSize(bytes: number, ar: boolean): string {
  if (bytes < MB) {
    const size = Math.max(1, Math.round(bytes / KB));
    return ar ? `${numberFormat(true).format(size)} ك.ب` : `${size} KB`;
  }
  const size = Math.round((bytes / MB) * 10) / 10;
  return ar ? `${numberFormat(true, size % 1 ? 1 : undefined).format(size)} م.ب` : `${size} MB`;
}

/** Every other file is a document. */
export const isProjectImage = ({ mime_type }: Pick<JobAttachment, 'mime_type'>): boolean =>
  mime_type?.startsWith('image/') ?? false;

/** What the server wants to know of files that it has already. */
export const toAttachmentPayload = (files: readonly JobAttachment[]) =>
  files.map(({ url, filename }) => ({ url, filename }));
