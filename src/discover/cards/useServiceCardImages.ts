import { serviceBackdropCandidates, serviceCardImageCandidates } from '@/ui/mediaUrls';

/** The addresses of a service's cover for a card drawn `width` points wide, best first. */
export function useServiceCardImages(thumbnailUrl: string | null | undefined, width: number) {
  return {
    sources: serviceCardImageCandidates(thumbnailUrl, width),
    backdropSources: serviceBackdropCandidates(thumbnailUrl),
  };
}
