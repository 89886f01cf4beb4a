import { SITE_ORIGIN } from '../config';
import { isSiteUrl } from '../deepLinks';
import { openUrl } from '../openUrl';
import { api, bodyOf } from './client';
import { path } from './path';

const PRIVATE_FOLDERS = ['/uploads/attachments/', '/api/v1/files/attachments/'];

export const filesApi = {
  /** A signed address of a private file, and for how many seconds it opens. */
  getAttachmentLink: (fileName: string) =>
    bodyOf(api.get<{ url: string; expires_in: number }>(path`/files/attachments/${fileName}/link`)),
};

/** The stored name of a private attachment, or null for any other address. */
export function attachmentFilename(address: string): string | null {
  const place = address.replace(/^https?:\/\/[^/]*/i, '');
  const folder = PRIVATE_FOLDERS.find((prefix) => place.startsWith(prefix));
  if (!folder) return null;
  const name = place.slice(folder.length).split('?')[0];
  return name && !name.includes('/') ? name : null;
}

function onSite(pathOrAddress: string): string {
  if (/^https?:\/\//i.test(pathOrAddress)) return pathOrAddress;
  return `${SITE_ORIGIN}${pathOrAddress.startsWith('/') ? '' : '/'}${pathOrAddress}`;
}

/** Opens a file outside the app; one that lies outside the site is left to `confirm`, if given. */
export async function openAttachmentUrl(
  pathOrAddress: string,
  confirm?: (outsideAddress: string) => void,
): Promise<void> {
  const name = attachmentFilename(pathOrAddress);
  const signed = name
    ? await filesApi.getAttachmentLink(name).then(
        (link) => link.url,
        () => null,
      )
    : null;
  const address = onSite(signed ?? pathOrAddress);
  if (confirm && !signed && !isSiteUrl(address)) confirm(address);
  else await openUrl(address);
}
