import { useEffect, useRef, useState } from 'react';
import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { jobsApi } from '@/core/api/jobsApi';
import type { JobAttachment } from '@/core/records/projects';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { pickPhotos } from '@/device/photos';
import { useSingleRun } from '@/ui/useSingleRun';

const PHOTO_SHAPE = { quality: 0.8, maxSide: 1600 };

/** One photo at a time from the gallery to the project; it ends with the form. */
export function useProjectPhoto(onUploaded: (photo: JobAttachment) => void) {
  /** In per cent; null while nothing goes up. */
  const [progress, setProgress] = useState<number | null>(null);
  const [, runOnce] = useSingleRun();
  const closing = useRef<AbortController | null>(null);
  useEffect(() => {
    const controller = new AbortController();
    closing.current = controller;
    return () => controller.abort();
  }, []);

  const add = () =>
    runOnce(async () => {
      const signal = closing.current?.signal;
      await addPhoto({ signal, onProgress: setProgress, onUploaded }).catch((failure) => {
        if (signal?.aborted) return;
        alert({
          title: t('تعذّر رفع الصورة', 'Could not upload the image'),
          message: getApiError(failure),
        });
      });
      setProgress(null);
    });

  return { progress, add };
}

type Addition = {
  signal: AbortSignal | undefined;
  onProgress: (percent: number) => void;
  onUploaded: (photo: JobAttachment) => void;
};

async function addPhoto({ signal, onProgress, onUploaded }: Addition): Promise<void> {
  const picked = await pickPhotos({ ...PHOTO_SHAPE, limit: 1 });
  if (picked.kind === 'error') {
    alert({
      title: t('تعذّر فتح المعرض', 'Could not open gallery'),
      message: imagePickerErrorMessage(picked.code),
    });
  }
  const photo = picked.kind === 'photos' ? picked.photos[0] : undefined;
  if (!photo?.uri || signal?.aborted) return;
  onProgress(0);
  onUploaded(await jobsApi.uploadAttachment(photo, onProgress, signal));
}
