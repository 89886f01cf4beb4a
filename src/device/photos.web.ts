import { chooseFiles } from './fileInput';
import { fittedSides, nameWithEnding, photoType, writtenType } from './photoRules';
import type { Photo, PhotoOptions, PhotoPick } from './photos';
import { deviceSwitch } from './sandboxBuild';

export function pickPhotos(options: PhotoOptions & { limit: number }): Promise<PhotoPick> {
  return pick(options.limit, options, false);
}

export function takePhoto(options: PhotoOptions): Promise<PhotoPick> {
  return pick(1, options, true);
}

/** No browser ends a page behind its camera. */
export async function photoOfLastRun(
  _openedAt: number,
  _options: PhotoOptions,
): Promise<PhotoPick> {
  return { kind: 'cancelled' };
}

async function pick(limit: number, options: PhotoOptions, camera: boolean): Promise<PhotoPick> {
  const state = deviceSwitch().photos;
  if (state === 'refuses') throw new Error('The photo picker did not start');
  if (state) return { kind: 'error', code: state };
  const files = await chooseFiles({ accept: ['image/*'], multiple: limit > 1, camera });
  if (files.length === 0) return { kind: 'cancelled' };
  try {
    const chosen = files.slice(0, limit);
    return { kind: 'photos', photos: await Promise.all(chosen.map((f) => toPhoto(f, options))) };
  } catch {
    return { kind: 'error', code: 'other' };
  }
}

async function toPhoto(file: File, options: PhotoOptions): Promise<Photo> {
  const type = photoType(file.type);
  const picture = await createImageBitmap(file);
  const { width, height } = picture;
  const newType = writtenType(type, options);
  if (!newType) {
    picture.close();
    return {
      uri: URL.createObjectURL(file),
      type,
      fileName: file.name,
      size: file.size,
      width,
      height,
    };
  }
  const sides = fittedSides(width, height, options.maxSide, options.leastSides) ?? {
    width,
    height,
  };
  const canvas = document.createElement('canvas');
  canvas.width = sides.width;
  canvas.height = sides.height;
  canvas.getContext('2d')?.drawImage(picture, 0, 0, sides.width, sides.height);
  picture.close();
  const written = await new Promise<Blob | null>((resolve) => {
    canvas.toBlob(resolve, newType, options.quality);
  });
  if (!written) throw new Error('The picture could not be written');
  return {
    uri: URL.createObjectURL(written),
    type: written.type,
    fileName: nameWithEnding(file.name, written.type),
    size: written.size,
    ...sides,
  };
}
