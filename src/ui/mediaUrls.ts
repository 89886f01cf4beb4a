import { PixelRatio } from 'react-native';
import { SITE_ORIGIN } from '@/core/config';

type StoredPath = string | null | undefined;

/** Widths in pixels of the smaller files that the server keeps beside each service image. */
export const SERVICE_THUMB_PX = 400;
export const SERVICE_CARD_PX = 720;
/** How far a file may be drawn above its own width before the next larger one is fetched. */
const DENSITY_ALLOWANCE = 1.5;

const EXTENSION = /\.[a-z0-9]+(?=$|\?)/i;
const AVATAR_FILE = /(\/uploads\/avatars\/[^/?#]+)\.(?:jpe?g|png|webp)((?:[?#].*)?)$/i;

/** The address of the file as it was uploaded; nothing for an empty path. */
export function mediaUrl(path: StoredPath): string | undefined {
  const trimmed = path?.trim();
  if (!trimmed) return undefined;
  if (/^https?:\/\//.test(trimmed)) return trimmed;
  return `${SITE_ORIGIN}${trimmed.startsWith('/') ? '' : '/'}${trimmed}`;
}

function variantUrl(path: StoredPath, rename: (extension: string) => string): string | undefined {
  return mediaUrl(path?.replace(EXTENSION, rename));
}

export const thumbUrl = (path: StoredPath) => variantUrl(path, (extension) => `_t${extension}`);
export const thumbWebpUrl = (path: StoredPath) => variantUrl(path, () => '_t.webp');
export const cardUrl = (path: StoredPath) => variantUrl(path, () => '_c.webp');
export const mediumUrl = (path: StoredPath) => variantUrl(path, () => '_m.webp');

/** The path of an avatar drawn `size` pixels wide; only files of the avatars folder have one. */
export function avatarVariantPath(path: string, size: number): string {
  return path.replace(AVATAR_FILE, `$1_${size}.webp$2`);
}

export function avatarVariantUrl(path: StoredPath, size: number): string | undefined {
  return mediaUrl(path && avatarVariantPath(path, size));
}

export type ServiceCardTier = 'thumb' | 'card' | 'medium';

export function serviceCardTier(width: number, pixelRatio: number): ServiceCardTier {
  const devicePixels = width * pixelRatio;
  if (devicePixels <= SERVICE_THUMB_PX * DENSITY_ALLOWANCE) return 'thumb';
  if (devicePixels <= SERVICE_CARD_PX * DENSITY_ALLOWANCE) return 'card';
  return 'medium';
}

function urlList(...urls: (string | undefined)[]): string[] {
  return [...new Set(urls.filter((url) => url !== undefined))];
}

/** What to try, best first, for a service image drawn `width` points wide. */
export function serviceCardImageCandidates(
  path: StoredPath,
  width: number,
  pixelRatio: number = PixelRatio.get(),
): string[] {
  switch (serviceCardTier(width, pixelRatio)) {
    case 'thumb':
      return serviceSmallImageCandidates(path);
    case 'card':
      return urlList(cardUrl(path), mediaUrl(path));
    case 'medium':
      return urlList(mediumUrl(path), mediaUrl(path));
  }
}

export function serviceBackdropCandidates(path: StoredPath): string[] {
  return urlList(thumbWebpUrl(path), thumbUrl(path));
}

export function serviceSmallImageCandidates(path: StoredPath): string[] {
  return urlList(thumbWebpUrl(path), thumbUrl(path), mediaUrl(path));
}

export function smallImageCandidates(path: StoredPath): string[] {
  return urlList(thumbUrl(path), mediaUrl(path));
}

export function avatarCandidates(path: StoredPath, size: number): string[] {
  return urlList(avatarVariantUrl(path, size), mediaUrl(path));
}
