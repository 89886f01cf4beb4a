import { imagePickerErrorMessage } from '@/core/api/errors';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import type { Photo, PhotoPick } from '@/device/photos';

/** In the order in which they were chosen. A gallery or camera that doesn't open is told of. */
export async function pickedPhotos(
  picking: Promise<PhotoPick>,
  failed = t('تعذّر فتح المعرض', 'Could not open gallery'),
): Promise<Photo[]> {
  const pick = await picking.catch((): PhotoPick => ({ kind: 'error', code: 'other' }));
  if (pick.kind === 'error') alert({ title: failed, message: imagePickerErrorMessage(pick.code) });
  return pick.kind === 'photos' ? pick.photos : [];
}
