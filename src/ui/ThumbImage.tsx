import { smallImageCandidates } from './mediaUrls';
import { Picture, type StoredPictureProps } from './Picture';

/** A small picture of any stored file. */
export function ThumbImage({ path, ...image }: StoredPictureProps) {
  return <Picture {...image} sources={smallImageCandidates(path)} />;
}
