import { alertLinkNotOpened, openUrl } from '@/core/openUrl';

export type MediaProvider = 'youtube' | 'vimeo' | 'soundcloud';

const PROVIDER_DOMAINS: readonly (readonly [domain: string, provider: MediaProvider])[] = [
  ['youtube.com', 'youtube'],
  ['youtu.be', 'youtube'],
  ['vimeo.com', 'vimeo'],
  ['soundcloud.com', 'soundcloud'],
];

// No part may hold a character at which a browser ends the host: a foreign address could otherwise
// carry a known name behind its own.
const HOST = /^[a-z][a-z0-9+.-]*:\/\/(?:[^/?#\\@]*@)?([^/?#\\@:]+)(?=[/?#:]|$)/i;
const WEB_ADDRESS = /^https?:\/\//i;

/** The known site that a link leads to, whichever of its subdomains; null for any other. */
export function detectMediaProvider(url: string | null | undefined): MediaProvider | null {
  const host = url?.match(HOST)?.[1]?.toLowerCase();
  if (!host) return null;
  const known = PROVIDER_DOMAINS.find(([domain]) => host === domain || host.endsWith(`.${domain}`));
  return known?.[1] ?? null;
}

const LABELS: Record<MediaProvider, readonly [arabic: string, english: string]> = {
  youtube: ['شاهد على يوتيوب', 'Watch on YouTube'],
  vimeo: ['شاهد على Vimeo', 'Watch on Vimeo'],
  soundcloud: ['استمع على ساوند كلاود', 'Listen on SoundCloud'],
};

export function mediaProviderLabel(provider: MediaProvider | null, ar: boolean): string {
  const [arabic, english] = provider ? LABELS[provider] : ['افتح الرابط', 'Open link'];
  return ar ? arabic : english;
}

/** Opens what a seller linked to; anything but a web address might start something on the phone. */
export function openMediaLink(url: string): void {
  const address = url.trim();
  if (WEB_ADDRESS.test(address)) void openUrl(address);
  else alertLinkNotOpened(address);
}
