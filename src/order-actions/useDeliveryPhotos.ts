import { useEffect, useRef, useState } from 'react';
import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import type { UploadedFile } from '@/core/records/messages';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type Photo, type PhotoPick, pickPhotos } from '@/device/photos';
import { useSingleRun } from '@/ui/useSingleRun';
import { deliveryFileTooLarge, noRoomForFiles } from './deliveryRules';

type DeliveryPhotosOptions = {
  /** How many more deliverables the form takes. */
  remaining: number;
  /** Each photo as it is uploaded. */
  onUploaded: (photo: UploadedFile) => void;
  /** The first problem of a pick, or null when a new one begins. */
  onProblem: (problem: string | null) => void;
};

/**
 * Photos of finished work: they go up as they are, one after another, and end with whoever calls
 * this. A sheet calls it above `ActionSheet` and draws a `DeliveryPhotoPicker` inside.
 */
export function useDeliveryPhotos({ remaining, onUploaded, onProblem }: DeliveryPhotosOptions) {
  const [progress, setProgress] = useState<{ done: number; total: number } | null>(null);
  /** Picked, and not uploaded; those of a later pick make up for them. */
  const [missing, setMissing] = useState(0);
  const [, runOnce] = useSingleRun();
  const uploading = useRef<AbortController | null>(null);
  const stop = () => uploading.current?.abort();
  useEffect(() => () => uploading.current?.abort(), []);

  const upload = async (photos: Photo[]) => {
    const controller = new AbortController();
    uploading.current = controller;
    let problem: string | null = null;
    let uploaded = 0;
    onProblem(null);
    for (const [done, photo] of photos.entries()) {
      if (controller.signal.aborted) break;
      setProgress({ done, total: photos.length });
      const tooLarge = deliveryFileTooLarge(photo.size, isAr);
      if (tooLarge) problem = problem ?? tooLarge;
      else {
        try {
          onUploaded(await uploadPhoto(photo, controller.signal));
          uploaded += 1;
        } catch (failure) {
          if (!controller.signal.aborted) problem = problem ?? getApiError(failure);
        }
      }
    }
    setProgress(null);
    setMissing((held) => Math.max(0, held - uploaded) + photos.length - uploaded);
    if (problem) onProblem(problem);
  };

  const pick = () =>
    runOnce(async () => {
      if (remaining <= 0) return onProblem(noRoomForFiles());
      const picked: PhotoPick = await pickPhotos({ quality: 1, limit: remaining }).catch(() => ({
        kind: 'error',
        code: 'other',
      }));
      if (picked.kind === 'error') {
        alert({
          title: t('تعذّر فتح المعرض', 'Could not open gallery'),
          message: imagePickerErrorMessage(picked.code),
        });
      } else if (picked.kind === 'photos' && picked.photos.length > 0) {
        await upload(picked.photos.slice(0, remaining));
      }
    });

  return { progress, missing, uploading: progress !== null, hasRoom: remaining > 0, pick, stop };
}

async function uploadPhoto(photo: Photo, signal: AbortSignal): Promise<UploadedFile> {
  const { url, filename, mime_type, size_bytes } = await messagesApi.uploadAttachment(
    photo,
    'delivery',
    undefined,
    signal,
  );
  return { url, filename, mime_type, size_bytes };
}
