import type { ImageLoadEvent } from 'react-native';

/** Width by height of a picture that has just loaded; null when it is not told. */
export function pictureShape({ nativeEvent }: ImageLoadEvent, _url: string): number | null {
  const { width, height } = nativeEvent.source;
  return width > 0 && height > 0 ? width / height : null;
}
