import type { ImageLoadEvent } from 'react-native';

/**
 * The page's own event no longer knows its picture by the time the toolkit passes it on, but one
 * that was just loaded is there at once.
 */
export function pictureShape(_event: ImageLoadEvent, url: string): number | null {
  const picture = new Image();
  picture.src = url;
  return picture.naturalHeight ? picture.naturalWidth / picture.naturalHeight : null;
}
