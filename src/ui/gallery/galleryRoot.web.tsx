import { type ComponentType, lazy, Suspense } from 'react';
import { loadFonts } from '@/device/fonts';
import { isSandboxBuild } from '@/device/sandboxBuild';

// Loaded on its own page only, with the faces that its texts are measured in.
const GalleryPage = lazy(async () => {
  const [page] = await Promise.all([import('./GalleryPage'), loadFonts()]);
  return { default: page.GalleryPage };
});

/** The page of all widgets, when the address asks for it. */
export function galleryRoot(): ComponentType | null {
  return isSandboxBuild && window.location.pathname === '/gallery' ? GalleryRoot : null;
}

function GalleryRoot() {
  return (
    <Suspense fallback={null}>
      <GalleryPage />
    </Suspense>
  );
}
