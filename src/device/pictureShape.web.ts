import type { ImageLoadEvent } from 'react-native';

/** The browser's toolkit passes on the page's own event. */
export function pictureShape({ nativeEvent }: ImageLoadEvent): number | null {
  const picture = (nativeEvent as unknown as Event).target as HTMLImageElement | null;
  return picture?.naturalHeight ? picture.naturalWidth / picture.naturalHeight : null;
}
