import type { AxiosResponse } from 'axios';
import { appendFile } from '@/device/upload';
import type { UploadedFile } from '../records/messages';
import { api, UPLOAD_TIMEOUT_MS, wholeAnswer } from './client';

/** Without a `fileName` nothing compiles, so that no picked file loses its name on the way here. */
export type UploadAsset = { uri: string; type?: string; fileName: string | undefined };

/** Whole percent, or null while the size of the whole is unknown. */
export function uploadPercent(loaded: number, total: number | undefined): number | null {
  if (!total || total <= 0) return null;
  return Math.min(100, Math.max(0, Math.round((loaded / total) * 100)));
}

export async function uploadImageMultipart<T>(
  path: string,
  asset: UploadAsset,
  baseName: string,
  onProgress?: (percent: number) => void,
  extraFields: Record<string, string> = {},
  cancelSignal?: AbortSignal,
): Promise<AxiosResponse<T>> {
  const type = asset.type ?? 'image/jpeg';
  const name = asset.fileName ?? `${baseName}.${type.split('/')[1] ?? 'jpg'}`;
  const form = new FormData();
  await appendFile(form, 'file', { uri: asset.uri, type, name });
  for (const [field, value] of Object.entries(extraFields)) form.append(field, value);

  return api.post<T>(path, form, {
    // The transport completes it with the boundary.
    headers: { 'Content-Type': 'multipart/form-data' },
    timeout: UPLOAD_TIMEOUT_MS,
    signal: cancelSignal,
    onUploadProgress: ({ loaded, total }) => {
      const percent = uploadPercent(loaded, total);
      if (percent !== null) onProgress?.(percent);
    },
  });
}

/** A file that goes along with something: an answer that doesn't say where it lies is none. */
export const fileOf = async (upload: Promise<AxiosResponse<UploadedFile>>): Promise<UploadedFile> =>
  (await wholeAnswer(upload, ({ url }) => url)).data;
