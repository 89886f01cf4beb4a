import type { UploadedFile } from '@/core/records/messages';
import { mayLackFiles } from '@/files/missingFiles';
import { useChatUploads } from '@/files/useChatUploads';
import { useDeliveryPhotos } from './useDeliveryPhotos';

type WorkFiles = { photos: UploadedFile[]; files: UploadedFile[] };

type WorkFilesSetup = {
  /** The draft's. */
  key: string;
  /** Of the draft that they belong to. */
  change: (news: (now: WorkFiles) => WorkFiles) => void;
  /** How many things the work has already, links too. */
  held: number;
  max: number;
  onProblem: (problem: string | null) => void;
};

/** What goes with finished work: each photo and file joins the draft as soon as it is uploaded. */
export function useWorkFiles({ key, change, held, max, onProblem }: WorkFilesSetup) {
  const photos = useDeliveryPhotos({
    keptAs: `${key}/photos`,
    stagedCount: held,
    maxFiles: max,
    onUploaded: (photo) => change(({ photos, files }) => ({ photos: [...photos, photo], files })),
    onProblem,
  });
  const files = useChatUploads({
    purpose: 'delivery',
    keptAs: key,
    stagedCount: held,
    maxFiles: max,
    onUploaded: (file) => change(({ photos, files }) => ({ photos, files: [...files, file] })),
    onProblem,
  });
  return {
    photoUploads: photos,
    fileUploads: files,
    remove: (url: string) =>
      change((now) => ({
        photos: now.photos.filter((photo) => photo.url !== url),
        files: now.files.filter((file) => file.url !== url),
      })),
    uploading: photos.busy || files.busy,
    mayGoNow: () => mayLackFiles(photos, files),
    stopUploads: () => {
      photos.stop();
      files.stop();
    },
  };
}
