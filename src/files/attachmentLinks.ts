import { attachmentFilename, filesApi } from '@/core/api/filesApi';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import type { UploadedFile } from '@/core/records/messages';
import { mediaUrl } from '@/ui/mediaUrls';
import { bareType } from './uploadKinds';

const MAX_CACHED_LINKS = 200;
/** A link that ends sooner might run out before the picture is there. */
const LINK_REFRESH_MARGIN_MS = 60_000;

const INLINE_TYPES = ['image/jpeg', 'image/jpg', 'image/png', 'image/webp', 'image/gif'];
const INLINE_NAME = /\.(jpe?g|png|webp|gif)$/i;

type SignedLink = { url: string; expiresAt: number };

/** By file name, the one written longest ago first. */
const links = new Map<string, SignedLink>();

onSessionEnd(() => links.clear());

/** Whether a file is shown as a picture rather than as a row. */
export function isInlineImage(file: Pick<UploadedFile, 'mime_type' | 'filename'>): boolean {
  const type = bareType(file.mime_type);
  return type ? INLINE_TYPES.includes(type) : INLINE_NAME.test(file.filename ?? '');
}

export function linkIsFresh(expiresAt: number, now: number): boolean {
  return expiresAt - LINK_REFRESH_MARGIN_MS > now;
}

/** An address that a picture can be loaded from; private files get a signed one. */
export async function attachmentImageUrl(url: string, now = Date.now()): Promise<string> {
  const name = attachmentFilename(url);
  if (!name) return mediaUrl(url) ?? url;
  const held = links.get(name);
  if (held && linkIsFresh(held.expiresAt, now)) return held.url;

  const session = sessionNumber();
  const link = await filesApi.getAttachmentLink(name);
  if (session === sessionNumber()) {
    keepLink(name, { url: link.url, expiresAt: now + link.expires_in * 1000 });
  }
  return link.url;
}

function keepLink(name: string, link: SignedLink): void {
  links.delete(name);
  const [oldest] = links.keys();
  if (links.size >= MAX_CACHED_LINKS && oldest) links.delete(oldest);
  links.set(name, link);
}

/** The smaller picture of a private file. */
export function attachmentPreviewUri(url: string, displayUri: string): string {
  if (!attachmentFilename(url)) return displayUri;
  return `${displayUri}${displayUri.includes('?') ? '&' : '?'}v=t`;
}
