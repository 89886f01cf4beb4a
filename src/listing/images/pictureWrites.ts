import { isRefusal } from '@/core/api/errorBody';
import { servicesApi } from '@/core/api/servicesApi';
import { onSessionEnd } from '@/core/personalMemory';
import type { Service } from '@/core/records/services';
import { rereadOwnService, writeOwnService } from '../ownService';
import { moveImage, type PickedServiceImage } from './serviceImages';

/**
 * The server knows pictures by their place alone, so that a press upon an old list would hit the
 * neighbour. Services whose last change got no answer are therefore read before the next one.
 */
const unsure = new Set<string>();
onSessionEnd(() => unsure.clear());

/** The service as the server has it, asked for only when that is in doubt. */
export async function currentPictures(shown: Service): Promise<Service> {
  if (!unsure.has(shown.id)) return shown;
  const service = await rereadOwnService(shown.id);
  unsure.delete(shown.id);
  return service;
}

async function write(
  id: string,
  send: () => Promise<Service>,
  isDone: (images: readonly string[]) => boolean,
): Promise<Service> {
  try {
    return await writeOwnService(id, send, ({ images }) => isDone(images));
  } catch (failure) {
    if (!isRefusal(failure)) unsure.add(id);
    throw failure;
  }
}

export const addPicture = (
  { id, images }: Service,
  picture: PickedServiceImage,
  onProgress: (percent: number) => void,
): Promise<Service> =>
  write(
    id,
    () => servicesApi.uploadServiceImage(id, picture, onProgress),
    (fresh) => fresh.some((path) => !images.includes(path)),
  );

export async function removePicture(shown: Service, path: string): Promise<void> {
  const { id, images } = await currentPictures(shown);
  const place = images.indexOf(path);
  if (place < 0) return;
  await write(
    id,
    () => servicesApi.removeServiceImage(id, place),
    (fresh) => !fresh.includes(path),
  );
}

/** Towards the cover or away from it, as the list stood when its seller pressed. */
export async function movePicture(shown: Service, path: string, by: 1 | -1): Promise<void> {
  const from = shown.images.indexOf(path);
  const wanted = moveImage(shown.images, from, from + by);
  const isDone = (images: readonly string[]) => images.join() === wanted.join();
  const { id, images } = await currentPictures(shown);
  if (isDone(images)) return;
  await write(id, () => servicesApi.reorderServiceImages(id, wanted), isDone);
}
