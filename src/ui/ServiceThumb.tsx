import { serviceSmallImageCandidates } from './mediaUrls';
import { Picture, type StoredPictureProps } from './Picture';

/** The small cover of a service in rows and cards. */
export function ServiceThumb({ path, ...image }: StoredPictureProps) {
  return <Picture {...image} sources={serviceSmallImageCandidates(path)} aria-hidden />;
}
