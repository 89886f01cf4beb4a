import { getApiError } from '@/core/api/errors';
import type { Service } from '@/core/records/services';
import { usePassingNote } from '@/core/tabPlace';
import { formatCount, formatPercent, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { useSingleRun } from '@/ui/useSingleRun';
import { noteWork, useListingWork, workOn } from '../sending/listingWork';
import { refreshToFix } from '../toFix';
import { addPicture, currentPictures, movePicture, removePicture } from './pictureWrites';
import { askToRemovePicture } from './RemoveImageButton';
import type { SavedNote } from './savedNote';
import { MAX_SERVICE_IMAGES, pickServiceImages } from './serviceImages';

/** What is done to the pictures of a service holds at once; other work on it rests meanwhile. */
export function useServiceImages(
  service: Service,
  onImageAdded: (service: Service, before: Service) => void,
) {
  const { id, images } = service;
  const { doing, progress } = useListingWork(id);
  const [picking, pick] = useSingleRun();
  const [saved, setSaved] = usePassingNote<SavedNote>();

  const change = (title: string, write: () => Promise<void>, note: SavedNote | null) =>
    workOn(id, 'pictures', async () => {
      setSaved(null);
      try {
        await write();
        setSaved(note);
        void refreshToFix(id);
      } catch (failure) {
        alert({ title, message: getApiError(failure) });
      }
    });

  const noteAdded = (now: Service, before: Service) => {
    setSaved('image');
    void refreshToFix(id);
    onImageAdded(now, before);
  };

  /** `before`: the service at the first try, to tell whether that one has got through after all. */
  const add = (before: Service = service): Promise<void> =>
    pick(async () => {
      try {
        const current = await currentPictures(service);
        if (current.images.some((path) => !before.images.includes(path))) {
          return noteAdded(current, before);
        }
        const photo = await choosePicture(current.images.length, () => void add(before));
        if (!photo) return;
        await workOn(id, 'pictures', async () => {
          setSaved(null);
          const now = await addPicture(current, photo, (percent) =>
            noteWork(id, { progress: formatPercent(percent) }),
          );
          noteAdded(now, before);
        });
      } catch (failure) {
        void offerToRetry(getApiError(failure), () => void add(before));
      }
    });

  const remove = async (path: string) => {
    if (!(await askToRemovePicture())) return;
    void change(
      t('تعذّر حذف الصورة', 'Could not remove image'),
      () => removePicture(service, path),
      null,
    );
  };

  const move = (path: string, by: 1 | -1) =>
    change(
      t('تعذّر تغيير الترتيب', 'Could not change the order'),
      () => movePicture(service, path, by),
      'order',
    );

  return {
    images,
    /** Nothing can be pressed. */
    resting: doing !== null || picking,
    working: doing === 'pictures',
    progress: doing === 'pictures' ? progress : null,
    saved,
    add: () => void add(),
    remove: (path: string) => void remove(path),
    move: (path: string, by: 1 | -1) => void move(path, by),
  };
}

async function offerToRetry(message: string, retry: () => void): Promise<void> {
  const isWanted = await isConfirmed({
    title: t('تعذّر إضافة الصورة', 'Could not add image'),
    message,
    yes: t('حاول مرة أخرى', 'Try again'),
  });
  if (isWanted) retry();
}

/** One picture that a service may have, from the gallery; says why when there is none. */
async function choosePicture(count: number, retry: () => void) {
  if (count >= MAX_SERVICE_IMAGES) {
    const max = formatCount(MAX_SERVICE_IMAGES);
    alert({
      title: t('الحد الأقصى للصور', 'Image limit'),
      message: t(`يمكن إضافة ${max} صور كحد أقصى.`, `Up to ${max} images per service.`),
    });
    return null;
  }
  const pick = await pickServiceImages(1);
  if (pick.kind === 'error' && pick.started) {
    alert({ title: t('تعذّر فتح المعرض', 'Could not open gallery'), message: pick.message });
  } else if (pick.kind === 'error') {
    void offerToRetry(
      t('تعذّر فتح المعرض. حاول مرة أخرى.', 'Could not open the gallery. Please try again.'),
      retry,
    );
  }
  if (pick.kind !== 'picked') return null;
  if (pick.tooSmall) {
    alert({ title: t('الصورة صغيرة جداً', 'Image too small'), message: pick.tooSmall });
    return null;
  }
  return pick.images[0] ?? null;
}
