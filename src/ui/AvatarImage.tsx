import { avatarVariantUrl } from './mediaUrls';
import { type StoredImageProps, VariantImage } from './VariantImage';

/** `size` is the variant's width in pixels: 96 in lists, cards and chat, 256 in headers. */
type AvatarImageProps = StoredImageProps & { size: 96 | 256 };

/** A person's picture; callers show initials when there is none. */
export function AvatarImage({ size, ...image }: AvatarImageProps) {
  return <VariantImage {...image} variant={avatarVariantUrl(image.path, size)} />;
}
