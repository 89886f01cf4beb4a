import { useContext, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { imagePickerErrorMessage } from '@/core/api/errors';
import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { StackEntryContext } from '@/core/tabPlace';
import { bidiIsolate, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { documentPickerAvailable, pickDocuments } from '@/device/documents';
import { type Photo, type PhotoOptions, type PhotoPick, pickPhotos } from '@/device/photos';
import { tell } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';
import { photoFromCamera, takeChatPhoto } from './cameraChat';
import { galleryPhotos } from './galleryPhotos';
import { uploadMemory } from './interruptedUploads';
import { pickedPhotoName } from './photoNames';
import { MAX_FILES_PER_MESSAGE, pickerTypes } from './uploadKinds';
import {
  createUploadQueue,
  type QueueOwner,
  roomIn,
  tooManyFiles,
  type UploadQueue,
} from './uploadQueue';

const PHOTO_SHAPE = { quality: 0.8, maxSide: 1600 };
const ONE_PHOTO = { ...PHOTO_SHAPE, limit: 1 };

type UploadOptions = Omit<QueueOwner, 'maxFiles'> & {
  /** The key of the form that takes them along, or the conversation's. */
  keptAs: string;
  maxFiles?: number;
  /** Of a message: the conversation to come back to when the phone ends the app behind its camera. */
  conversationId?: string;
};

/**
 * Files that a form or a message takes along: picked here, checked, uploaded two at a time.
 *
 *     const { key, form, change } = useKeptForm(…);
 *     const uploads = useChatUploads({
 *       purpose: 'requirements',
 *       keptAs: key,
 *       stagedCount: form.files.length,
 *       maxFiles: 5,
 *       onUploaded: (file) => change((now) => ({ files: [...now.files, file] })),
 *       onProblem: setError,
 *     });
 *     <RequirementFileList files={form.files} onRemove={...} />
 *     <AttachFilesButton uploads={uploads} />
 *
 * Uploads end with whoever calls this; a message's, once its conversation is left. What is not there
 * by then waits as failed where it was picked, also after the app's end.
 */
export function useChatUploads({
  keptAs,
  maxFiles = MAX_FILES_PER_MESSAGE,
  conversationId = '',
  ...options
}: UploadOptions) {
  const queue = useQueue(conversationId !== '', keptAs, { ...options, maxFiles });
  const items = useSyncExternalStore(queue.subscribe, queue.items);
  const [, runPicker] = useSingleRun();
  useEffect(() => {
    queue.serve({
      ...options,
      maxFiles,
      onUploaded(file, field) {
        tell(t(`تم رفع ${bidiIsolate(file.filename)}`, `${file.filename} uploaded`));
        options.onUploaded(file, field);
      },
    });
  });

  const addPhotos = (pick: PhotoPick) => {
    if (pick.kind !== 'photos') return;
    const held = maxFiles - queue.room();
    queue.enqueue(
      pick.photos.map((photo, index) => ({
        uri: photo.uri,
        name: pickedPhotoName(photo, held + index + 1, new Date()),
        type: photo.type,
        size: photo.size,
      })),
    );
  };

  const addLatePhoto = useEffectEvent(addPhotos);
  useEffect(() => {
    if (!conversationId) return;
    photoFromCamera(conversationId, PHOTO_SHAPE).then(addLatePhoto, () => {});
  }, [conversationId]);

  const pickFiles = () =>
    runPicker(async () => {
      const limit = queue.room();
      // A file that has failed still takes its place.
      if (limit <= 0) return options.onProblem(tooManyFiles(maxFiles));
      try {
        const types = pickerTypes(options.purpose);
        const documents = await pickDocuments({ limit, types });
        queue.enqueue(documents.map((picked) => ({ ...picked, picked })));
      } catch {
        alert({
          title: t('تعذّر فتح الملفات', 'Could not open your files'),
          message: pickerOpenErrorMessage(),
        });
      }
    });

  /** For a form, which may have a reason of its own to refuse a photo. */
  const pickFromGallery = (
    shape: PhotoOptions & { limit?: number } = ONE_PHOTO,
    faultOf: (photo: Photo) => string | null = () => null,
  ) =>
    runPicker(async () => {
      const room = queue.room();
      if (room <= 0) return options.onProblem(tooManyFiles(maxFiles));
      const photos = await galleryPhotos({ ...shape, limit: Math.min(room, shape.limit ?? room) });
      queue.enqueue(
        photos
          .filter((photo) => !faultOf(photo))
          .map(({ uri, type = 'image/jpeg', fileName: name, size }) => ({ uri, type, name, size })),
      );
      const fault = photos.map(faultOf).find(Boolean);
      if (fault) options.onProblem(fault);
    });

  const pickPhoto = (from: 'gallery' | 'camera') =>
    runPicker(async () => {
      const limit = queue.room();
      if (limit <= 0) return;
      const pick: PhotoPick = await (from === 'camera'
        ? takeChatPhoto(conversationId, PHOTO_SHAPE)
        : pickPhotos({ ...PHOTO_SHAPE, limit })
      ).catch(() => ({ kind: 'error', code: 'other' }));
      if (pick.kind === 'error') {
        alert({
          title:
            from === 'camera'
              ? t('تعذّر فتح الكاميرا', 'Could not open the camera')
              : t('تعذّر فتح المعرض', 'Could not open the gallery'),
          message: imagePickerErrorMessage(pick.code),
        });
      }
      addPhotos(pick);
    });

  const openAttachMenu = () => {
    if (queue.room() <= 0) {
      options.onProblem(tooManyFiles(maxFiles));
      return;
    }
    const hasDocuments = documentPickerAvailable();
    alert({
      title: t('إرفاق', 'Attach'),
      dismissible: true,
      buttons: [
        { text: t('صور', 'Photos'), onPress: () => void pickPhoto('gallery') },
        { text: t('الكاميرا', 'Camera'), onPress: () => void pickPhoto('camera') },
        hasDocuments
          ? { text: t('ملف', 'File'), onPress: () => void pickFiles() }
          : { text: t('إلغاء', 'Cancel'), style: 'cancel' },
      ],
    });
  };

  return {
    items,
    /** Files are still on their way. */
    busy: items.some((item) => item.status !== 'failed'),
    room: roomIn({ ...options, maxFiles }, items),
    openAttachMenu,
    pickFiles,
    pickFromGallery,
    enqueue: queue.enqueue,
    cancel: queue.cancel,
    retry: queue.retry,
    stop: queue.stop,
    clear: queue.clear,
  };
}

export type Uploads = ReturnType<typeof useChatUploads>;

const ofScreens = new WeakMap<PushedScreen, UploadQueue>();

const isStillOpen = (screen: PushedScreen) =>
  Object.values(useNavStore.getState().stacks).some((stack) => stack.includes(screen));

/**
 * The queue of a screen goes on while the screen is only taken down: Android makes the app's window
 * anew when the size of its letters is changed.
 */
function useQueue(isScreens: boolean, keptAs: string, owner: QueueOwner): UploadQueue {
  const entry = useContext(StackEntryContext);
  const screen = isScreens ? entry : null;
  const [queue] = useState(
    () => (screen && ofScreens.get(screen)) ?? createUploadQueue(owner, uploadMemory(keptAs)),
  );
  useEffect(() => {
    const end = queue.open();
    if (screen) ofScreens.set(screen, queue);
    return () => {
      if (!screen || !isStillOpen(screen)) end();
    };
  }, [queue, screen]);
  return queue;
}

function pickerOpenErrorMessage(): string {
  return t(
    'تعذّر فتح الملفات على هذا الجهاز. حاول مرة أخرى، أو أرسل الملف من موقع نوفيل.',
    "Couldn't open your files on this device. Try again, or send the file from the Nuvel website.",
  );
}
