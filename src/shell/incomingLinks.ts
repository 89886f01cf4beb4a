import { parseDeepLink } from '@/core/deepLinks';
import { useAuthStore } from '@/core/session/authStore';
import { takeLink } from '@/device/links';

export function handleUrl(url: string): void {
  const link = parseDeepLink(url);
  if (link) useAuthStore.getState().setPendingDeepLink(link);
}

/** Opens the link that brought the app here, unless screens of an earlier run were put back. */
export async function openInitialUrl(
  restored: Promise<boolean>,
  open: (url: string) => void,
): Promise<void> {
  const wasRestored = await restored.catch(() => false);
  const url = takeLink();
  if (url !== null && !wasRestored) open(url);
}
