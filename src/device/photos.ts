import { requireOptionalNativeModule } from 'expo';
import type { SaveFormat as ImageFormat } from 'expo-image-manipulator';
import type { ImagePickerAsset, ImagePickerResult } from 'expo-image-picker';
import { Image } from 'react-native';
import { fittedSides, nameWithEnding, photoType, type Sides, writtenType } from './photoRules';

export type Photo = {
  uri: string;
  type?: string;
  /** As uploads want it. */
  fileName: string | undefined;
  size?: number;
  width?: number;
  height?: number;
};

export type PhotoPick =
  | { kind: 'photos'; photos: Photo[] }
  | { kind: 'cancelled' }
  | { kind: 'error'; code: 'permission' | 'other' };

export type PhotoOptions = {
  /** 0 to 1; photos of quality 1 without a longest side stay as they are. */
  quality: number;
  /** The longest side in pixels. */
  maxSide?: number;
  /** No side is made shorter than this, even if the other stays longer than `maxSide`. */
  leastSides?: Sides;
};

const REFUSED = 'ERR_USER_REJECTED_PERMISSIONS';

function picker() {
  if (!requireOptionalNativeModule('ExponentImagePicker')) {
    throw new Error('This phone has no photo picker');
  }
  return require('expo-image-picker') as typeof import('expo-image-picker');
}

/** Photos in the order in which they were chosen. Rejects when the picker can't start. */
export async function pickPhotos(options: PhotoOptions & { limit: number }): Promise<PhotoPick> {
  const { launchImageLibraryAsync } = picker();
  const result = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    quality: 1,
    allowsMultipleSelection: options.limit > 1,
    selectionLimit: options.limit,
    orderedSelection: true,
  });
  return finish(result, options.limit, options);
}

/** One photo from the back camera; it is not saved to the gallery. */
export async function takePhoto(options: PhotoOptions): Promise<PhotoPick> {
  const { requestCameraPermissionsAsync, launchCameraAsync, CameraType } = picker();
  const permission = await requestCameraPermissionsAsync();
  if (!permission.granted) return { kind: 'error', code: 'permission' };
  try {
    const result = await launchCameraAsync({
      mediaTypes: ['images'],
      quality: 1,
      cameraType: CameraType.back,
    });
    return finish(result, 1, options);
  } catch (error) {
    // Up to Android 9 the camera app writes into the shared storage, which the person may refuse as well.
    if ((error as { code?: unknown }).code !== REFUSED) throw error;
    return { kind: 'error', code: 'permission' };
  }
}

/**
 * The photo of a camera behind which Android ended the app. The picker never hears of it, as the
 * camera's answer comes before the app's code is there; but its file still lies where it was written.
 */
export async function photoOfLastRun(
  cameraOpenedAt: number,
  options: PhotoOptions,
): Promise<PhotoPick> {
  const { Directory, File, Paths } =
    require('expo-file-system') as typeof import('expo-file-system');
  const isTaken = (file: unknown) => {
    if (!(file instanceof File)) return false;
    const { size = 0, modificationTime = 0 } = file.info();
    return size > 0 && modificationTime >= cameraOpenedAt;
  };
  const file = new Directory(Paths.cache, 'ImagePicker').list().find(isTaken);
  if (!file) return { kind: 'cancelled' };

  const { width, height } = await Image.getSize(file.uri);
  const asset = { uri: file.uri, mimeType: 'image/jpeg', width, height };
  return finish({ canceled: false, assets: [asset] }, 1, options);
}

async function finish(
  result: ImagePickerResult,
  limit: number,
  options: PhotoOptions,
): Promise<PhotoPick> {
  if (result.canceled) return { kind: 'cancelled' };
  try {
    const photos: Photo[] = [];
    // One after another: several full-size pictures in memory at once end the app on small phones.
    for (const asset of result.assets.slice(0, limit)) photos.push(await toPhoto(asset, options));
    return { kind: 'photos', photos };
  } catch {
    return { kind: 'error', code: 'other' };
  }
}

async function toPhoto(asset: ImagePickerAsset, options: PhotoOptions): Promise<Photo> {
  const untouched: Photo = {
    uri: asset.uri,
    type: photoType(asset.mimeType),
    fileName: asset.fileName ?? undefined,
    size: asset.fileSize,
    width: asset.width,
    height: asset.height,
  };
  const type = writtenType(untouched.type, options);
  if (!type) return untouched;

  const { ImageManipulator, SaveFormat } =
    require('expo-image-manipulator') as typeof import('expo-image-manipulator');
  const context = ImageManipulator.manipulate(asset.uri);
  const sides = fittedSides(asset.width, asset.height, options.maxSide, options.leastSides);
  if (sides) context.resize(sides);
  const picture = await context.renderAsync();
  context.release();
  const formats: Record<string, ImageFormat> = {
    'image/png': SaveFormat.PNG,
    'image/webp': SaveFormat.WEBP,
  };
  const saved = await picture.saveAsync({
    compress: options.quality,
    format: formats[type] ?? SaveFormat.JPEG,
  });
  // Else the whole bitmap stays in memory until the engine happens to clean up.
  picture.release();
  const { File } = require('expo-file-system') as typeof import('expo-file-system');
  return {
    uri: saved.uri,
    type,
    fileName: nameWithEnding(untouched.fileName, type),
    size: new File(saved.uri).size,
    width: saved.width,
    height: saved.height,
  };
}
