import { useContext, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { StackEntryContext } from '@/core/tabPlace';
import { bidiIsolate, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { documentPickerAvailable, pickDocuments } from '@/device/documents';
import { type Photo, type PhotoOptions, pickPhotos } from '@/device/photos';
import { tell } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';
import { photoFromCamera, takeChatPhoto } from './cameraChat';
import { uploadMemory } from './interruptedUploads';
import { pickedPhotoName } from './photoNames';
import { pickedPhotos } from './pickedPhotos';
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

type UploadOptions = Omit<QueueOwner, 'maxFiles' | 'onProblem'> & {
  /** The key of the form that takes them along, or the conversation's. */
  keptAs: string;
  maxFiles?: number;
  /** Without it a dialog tells the problem. */
  onProblem?: QueueOwner['onProblem'];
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
  onProblem = tellProblem,
  conversationId = '',
  ...options
}: UploadOptions) {
  const owner: QueueOwner = { ...options, maxFiles, onProblem };
  const queue = useQueue(conversationId !== '', keptAs, owner);
  const items = useSyncExternalStore(queue.subscribe, queue.items);
  const [, runPicker] = useSingleRun();
  useEffect(() => {
    queue.serve({
      ...owner,
      onUploaded(file, field) {
        tell(t(`تم رفع ${bidiIsolate(file.filename)}`, `${file.filename} uploaded`));
        options.onUploaded(file, field);
      },
    });
  });

  const addPhotos = (photos: readonly Photo[]) => {
    const held = maxFiles - queue.room();
    queue.enqueue(
      photos.map((photo, index) => ({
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
    photoFromCamera(conversationId, PHOTO_SHAPE).then(
      (pick) => pick.kind === 'photos' && addLatePhoto(pick.photos),
      () => {},
    );
  }, [conversationId]);

  const pickFiles = () =>
    runPicker(async () => {
      const limit = queue.room();
      // A file that has failed still takes its place.
      if (limit <= 0) return onProblem(tooManyFiles(maxFiles));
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
      if (room <= 0) return onProblem(tooManyFiles(maxFiles));
      const limit = Math.min(room, shape.limit ?? room);
      const photos = await pickedPhotos(pickPhotos({ ...shape, limit }));
      queue.enqueue(
        photos
          .filter((photo) => !faultOf(photo))
          .map(({ uri, type = 'image/jpeg', fileName: name, size }) => ({ uri, type, name, size })),
      );
      const fault = photos.map(faultOf).find(Boolean);
      if (fault) onProblem(fault);
    });

  const pickPhoto = (from: 'gallery' | 'camera') =>
    runPicker(async () => {
      const limit = queue.room();
      if (limit <= 0) return;
      const photos = await (from === 'camera'
        ? pickedPhotos(
            takeChatPhoto(conversationId, PHOTO_SHAPE),
            t('تعذّر فتح الكاميرا', 'Could not open the camera'),
          )
        : pickedPhotos(
            pickPhotos({ ...PHOTO_SHAPE, limit }),
            t('تعذّر فتح المعرض', 'Could not open the gallery'),
          ));
      addPhotos(photos);
    });

  const openAttachMenu = () => {
    if (queue.room() <= 0) {
      onProblem(tooManyFiles(maxFiles));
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
    room: roomIn(owner, items),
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

function tellProblem(message: string | null): void {
  if (message) alert({ title: t('تعذّر رفع الملف', 'Could not upload the file'), message });
}

function pickerOpenErrorMessage(): string {
  return t(
    'تعذّر فتح الملفات على هذا الجهاز. حاول مرة أخرى، أو أرسل الملف من موقع نوفيل.',
    "Couldn't open your files on this device. Try again, or send the file from the Nuvel website.",
  );
}
