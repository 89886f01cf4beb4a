import { thumbUrl } from './mediaUrls';
import { type StoredImageProps, VariantImage } from './VariantImage';

/** A small picture of any stored file. */
export function ThumbImage(image: StoredImageProps) {
  return <VariantImage {...image} variant={thumbUrl(image.path)} />;
}
