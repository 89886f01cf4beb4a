import { avatarCandidates } from './mediaUrls';
import { Picture, type StoredPictureProps } from './Picture';

/** `size` is the variant's width in pixels: 96 in lists, cards and chat, 256 in headers. */
type AvatarImageProps = StoredPictureProps & { size: 96 | 256 };

/** A person's picture. */
export function AvatarImage({ path, size, ...image }: AvatarImageProps) {
  return <Picture {...image} sources={avatarCandidates(path, size)} />;
}
