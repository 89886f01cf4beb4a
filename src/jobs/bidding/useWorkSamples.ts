import { useEffect, useRef, useState } from 'react';
import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { messagesApi } from '@/core/api/messagesApi';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type PhotoPick, pickPhotos } from '@/device/photos';
import { useChatUploads } from '@/files/useChatUploads';
import { useSingleRun } from '@/ui/useSingleRun';
import { PROPOSAL_ATTACHMENT_CAP } from '../proposalAttachments';

type Change = (held: readonly string[]) => readonly string[];

const PHOTO_SHAPE = { quality: 0.8, maxSide: 1600, limit: 1 };

/**
 * The work samples of a proposal, and those on their way. Uploads end with whoever calls this: a
 * sheet does so above `ActionSheet`, and draws a `ProposalAttachmentsField` inside.
 */
export function useWorkSamples(urls: readonly string[], change: (by: Change) => void) {
  const add = (url: string) => change((held) => [...held, url].slice(0, PROPOSAL_ATTACHMENT_CAP));
  const files = useChatUploads({
    purpose: 'chat',
    stagedCount: urls.length,
    maxFiles: PROPOSAL_ATTACHMENT_CAP,
    onUploaded: ({ url }) => add(url),
    onProblem(message) {
      if (message) alert({ title: t('تعذّر رفع الملف', 'Could not upload the file'), message });
    },
  });
  const photo = usePhotoUpload(add);
  return {
    urls,
    files,
    addPhoto: photo.add,
    photoBusy: photo.busy,
    uploading: photo.busy || files.busy,
    isFull: urls.length >= PROPOSAL_ATTACHMENT_CAP,
    remove: (url: string) => change((held) => held.filter((one) => one !== url)),
    stop() {
      photo.stop();
      for (const { id } of files.items) files.cancel(id);
    },
  };
}

export type WorkSamples = ReturnType<typeof useWorkSamples>;

function usePhotoUpload(onUploaded: (url: string) => void) {
  const [busy, setBusy] = useState(false);
  const [, runOnce] = useSingleRun();
  const upload = useRef<AbortController | null>(null);
  const stop = () => upload.current?.abort();
  useEffect(() => () => upload.current?.abort(), []);

  const add = () =>
    runOnce(async () => {
      const pick: PhotoPick = await pickPhotos(PHOTO_SHAPE).catch(() => ({
        kind: 'error',
        code: 'other',
      }));
      if (pick.kind === 'error') {
        alert({
          title: t('تعذّر فتح المعرض', 'Could not open gallery'),
          message: imagePickerErrorMessage(pick.code),
        });
      }
      const photo = pick.kind === 'photos' ? pick.photos[0] : undefined;
      if (!photo?.uri) return;
      const controller = new AbortController();
      upload.current = controller;
      setBusy(true);
      try {
        const { url } = await messagesApi.uploadAttachment(
          photo,
          'chat',
          undefined,
          controller.signal,
        );
        onUploaded(url);
      } catch (failure) {
        if (!controller.signal.aborted) {
          alert({
            title: t('تعذّر رفع الصورة', 'Could not upload the image'),
            message: getApiError(failure),
          });
        }
      }
      setBusy(false);
    });

  return { busy, add, stop };
}
