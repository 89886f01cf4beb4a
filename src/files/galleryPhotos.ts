import { imagePickerErrorMessage } from '@/core/api/errors';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type Photo, type PhotoOptions, type PhotoPick, pickPhotos } from '@/device/photos';

/** Photos for a form, in the order in which they were chosen. A gallery that doesn't open says so. */
export async function galleryPhotos(options: PhotoOptions & { limit: number }): Promise<Photo[]> {
  const pick: PhotoPick = await pickPhotos(options).catch(() => ({ kind: 'error', code: 'other' }));
  if (pick.kind === 'error') {
    alert({
      title: t('تعذّر فتح المعرض', 'Could not open gallery'),
      message: imagePickerErrorMessage(pick.code),
    });
  }
  return pick.kind === 'photos' ? pick.photos : [];
}
