import { isSiteUrl, parseDeepLink } from '@/core/deepLinks';
import { useAuthStore } from '@/core/session/authStore';
import { takeLink } from '@/device/links';

export function handleUrl(url: string): void {
  const link = parseDeepLink(url);
  const { setPendingDeepLink } = useAuthStore.getState();
  if (link) setPendingDeepLink(link);
  // The manifest can't say exactly which of the site's pages are the app's: the browser shows the others.
  else if (isSiteUrl(url)) setPendingDeepLink({ kind: 'web_fallback', url });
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
