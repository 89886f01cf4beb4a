/** Chats, groups and profiles on messaging apps. */
const MESSAGING_HOSTS = [
  'wa.me',
  'whatsapp.com',
  't.me',
  'telegram.me',
  'telegram.org',
  'telegram.dog',
  'm.me',
  'messenger.com',
  'viber.com',
  'signal.me',
  'signal.group',
  'discord.gg',
  'discord.com',
  'line.me',
  'imo.im',
  'wechat.com',
  'skype.com',
];
const SOCIAL_HOSTS = [
  'facebook.com',
  'instagram.com',
  'tiktok.com',
  'snapchat.com',
  'twitter.com',
  'x.com',
  'linktr.ee',
];
const SHORTENER_HOSTS = [
  'bit.ly',
  'tinyurl.com',
  't.co',
  'is.gd',
  'ow.ly',
  'cutt.ly',
  'rebrand.ly',
  'shorturl.at',
  'tiny.cc',
];

/** Where people would go on talking outside the platform, or where nobody sees what a link opens. */
export const HANDOFF_HOSTS: readonly string[] = [
  ...MESSAGING_HOSTS,
  ...SOCIAL_HOSTS,
  ...SHORTENER_HOSTS,
];

/** Named where a refused link is explained. */
export const SHORTENER_EXAMPLE = 'bit.ly';

export function isHandoffHost(host: string): boolean {
  const name = host.toLowerCase().replace(/\.$/, '');
  return HANDOFF_HOSTS.some((domain) => name === domain || name.endsWith(`.${domain}`));
}

const WEB_LINK = /^https?:\/\/(?:[^/?#@\s]*@)?[^/?#:\s]+(?::\d+)?(?:[/?#]\S*)?$/i;
const OWN_FILES = '/uploads/';
/** Characters that nobody sees; a browser leaves them out of a host. */
const INVISIBLE = /\u00AD|\u034F|[\uFE00-\uFE0F]|[\u180B-\u180D\u200B\u2060\u2064]/g;

/** Whether a line of the links field is something that a buyer can open and keep. */
export function isAllowedDeliverable(line: string): boolean {
  // A browser reads a backslash as a slash, and skips tabs: it would go elsewhere than we think.
  if (/[\\\t\r]/.test(line)) return false;
  if (line.startsWith(OWN_FILES)) {
    const path = decoded(line);
    return path !== null && !path.split(/[/\\]/).includes('..');
  }
  const host = WEB_LINK.test(line) ? openedHost(line) : null;
  return host !== null && !isHandoffHost(host);
}

/** The host to which a browser goes: what stands before the last at sign is a name to sign in with. */
function openedHost(link: string): string | null {
  const place = link.replace(/^https?:\/\//i, '').split(/[/?#]/)[0] ?? '';
  const written = place.slice(place.lastIndexOf('@') + 1).replace(/:\d*$/, '');
  const host = decoded(written)?.replace(INVISIBLE, '').normalize('NFKC').replaceAll('。', '.');
  return host && !/[\s/?#@:\\]/.test(host) ? host : null;
}

function decoded(text: string): string | null {
  try {
    return decodeURIComponent(text);
  } catch {
    return null;
  }
}

/** One a line; empty lines count for nothing. */
export function parseDeliverableLinks(text: string): { links: string[]; rejected: number } {
  const lines = text
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean);
  const links = lines.filter(isAllowedDeliverable);
  return { links, rejected: lines.length - links.length };
}
