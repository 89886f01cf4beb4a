import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import { isUndecided } from '@/core/reads/lateOutcome';
import type { Service } from '@/core/records/services';
import { formatCount, formatPercent, t } from '@/core/words';
import { type Photo, pickPhotos } from '@/device/photos';
import {
  imageTooSmallMessage,
  isImageBelowFloor,
  SERVICE_IMAGE_MIN_HEIGHT,
  SERVICE_IMAGE_MIN_WIDTH,
} from '../listingFloors';
import { writeOwnService } from '../ownService';

export const MAX_SERVICE_IMAGES = 5;

const SHAPE = {
  quality: 0.8,
  maxSide: 1600,
  leastSides: { width: SERVICE_IMAGE_MIN_WIDTH, height: SERVICE_IMAGE_MIN_HEIGHT },
};

/** Picked, and not on the server yet. */
export type PickedServiceImage = Photo;

// ---- From the gallery ----

export type ServiceImagePick =
  | { kind: 'cancelled' }
  /** `started`: the gallery opened, and then something went wrong in it. */
  | { kind: 'error'; message: string; started: boolean }
  /** `tooSmall`: why the first of those that were left out can't be used. */
  | { kind: 'picked'; images: PickedServiceImage[]; tooSmall: string | null };

/** Up to `room` pictures. Never rejects. */
export async function pickServiceImages(room: number): Promise<ServiceImagePick> {
  const limit = Math.min(Math.max(room, 1), MAX_SERVICE_IMAGES);
  const pick = await pickPhotos({ ...SHAPE, limit }).catch(() => null);
  if (pick?.kind === 'cancelled') return pick;
  if (pick?.kind !== 'photos') {
    const message = imagePickerErrorMessage(pick?.code ?? 'other');
    return { kind: 'error', message, started: pick !== null };
  }
  return { kind: 'picked', ...screenPickedAssets(pick.photos, limit) };
}

export function screenPickedAssets(photos: readonly Photo[], limit: number) {
  const isSmall = ({ width, height }: Photo) => isImageBelowFloor(width, height);
  const small = photos.find(isSmall);
  return {
    images: photos.filter((photo) => photo.uri && !isSmall(photo)).slice(0, limit),
    tooSmall: small ? imageTooSmallMessage(small.width ?? 0, small.height ?? 0) : null,
  };
}

// ---- Order ----

export function moveImage<T>(list: readonly T[], from: number, to: number): T[] {
  const moved = [...list];
  if (from in list) moved.splice(Math.max(0, to), 0, ...moved.splice(from, 1));
  return moved;
}

// ---- To the server ----

export type UploadOutcome = {
  uploaded: number;
  firstError: string | null;
  /** As the last upload left it. */
  service: Service | null;
};

/** Gives a new listing its pictures, one after the other; one that fails holds up no other. */
export async function uploadServiceImages(
  serviceId: string,
  images: readonly PickedServiceImage[],
  onProgress?: (index: number, percent: number | null) => void,
): Promise<UploadOutcome> {
  let service: Service | null = null;
  let firstError: string | null = null;
  /** Of the pictures that may be there as well. */
  const undecided = new Set<unknown>();
  for (const [index, image] of images.entries()) {
    onProgress?.(index, null);
    const before: number = (service?.images.length ?? 0) + undecided.size;
    try {
      service = await writeOwnService(
        serviceId,
        () =>
          servicesApi.uploadServiceImage(serviceId, image, (percent) =>
            onProgress?.(index, percent),
          ),
        (fresh) => fresh.images.length > before,
      );
      undecided.clear();
    } catch (failure) {
      if (isUndecided(failure)) undecided.add(failure);
      firstError ??= getApiError(failure);
    }
  }
  // One whose answer was lost shows in the next answer.
  return { uploaded: service?.images.length ?? 0, firstError, service };
}

export function uploadProgressLabel(index: number, total: number, percent: number | null): string {
  const [place, count] = [formatCount(index + 1), formatCount(total)];
  const label = t(`جارٍ رفع الصورة ${place} من ${count}`, `Uploading image ${place} of ${count}`);
  return percent === null ? label : `${label} · ${formatPercent(percent)}`;
}
