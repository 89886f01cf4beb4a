import { parseDeepLink } from '@/core/deepLinks';
import { useAuthStore } from '@/core/session/authStore';
import { startLink } from '@/device/links';

export function handleUrl(url: string): void {
  const link = parseDeepLink(url);
  if (link) useAuthStore.getState().setPendingDeepLink(link);
}

/** Opens the link that started the app, unless screens of an earlier run were put back. */
export async function openInitialUrl(
  restored: Promise<boolean>,
  open: (url: string) => void,
): Promise<void> {
  const [wasRestored, url] = await Promise.all([
    restored.catch(() => false),
    startLink().catch(() => null),
  ]);
  if (url && !wasRestored) open(url);
}
