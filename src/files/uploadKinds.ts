import type { MessageFilePurpose } from '@/core/api/messagesApi';

/** What a file is for: it decides on kinds, sizes and the place it goes to. */
export type UploadPurpose = MessageFilePurpose | 'project';

/** A file that was picked and may be refused. */
export type FileCandidate = {
  name?: string | null;
  type?: string | null;
  /** Missing when the picker doesn't tell. */
  size?: number | null;
};

/** In bytes. */
export const KB = 1024;
export const MB = 1024 * KB;

export const MAX_UPLOAD_SIZE_MB = 10;
export const CHAT_VIDEO_MAX_MB = 25;
export const DELIVERY_MAX_MB = 50;
export const MAX_FILES_PER_MESSAGE = 10;

const list = (text: string) => text.split(' ');

export const CHAT_VIDEO_EXTENSIONS = list('mp4 mov webm');
export const CHAT_EXTENSIONS = [
  ...list('jpg png webp gif heic heif pdf doc docx xls xlsx zip txt csv pptx'),
  ...CHAT_VIDEO_EXTENSIONS,
];
export const DELIVERY_ONLY_EXTENSIONS = list(
  'odt ods srt vtt json rar 7z psd ai eps svg mp3 wav m4a ttf otf woff2 dwg dxf',
);
export const DELIVERY_LARGE_EXTENSIONS = list(
  'zip rar 7z mp4 mov webm mp3 wav m4a psd ai eps svg dwg dxf',
);
export const PROJECT_EXTENSIONS = list('jpg png webp pdf');

/** Programs only at the end of a name: in the middle they are mostly a site's or a person's name. */
export const LAST_ONLY_BLOCKED_EXTENSIONS = list(
  'com app pl py rb js mjs css php phtml asp aspx jsp cgi html htm xhtml shtml xml xsl sh bash',
);
const ALWAYS_BLOCKED_EXTENSIONS = list(
  'mht mhtml ps1 bat cmd exe msi msp scr dll jar apk dmg vbs vbe wsf hta lnk reg cpl docm dotm xlsm xltm xlam pptm potm ppsm swf',
);
export const BLOCKED_EXTENSIONS = [...LAST_ONLY_BLOCKED_EXTENSIONS, ...ALWAYS_BLOCKED_EXTENSIONS];

const EXTENSION_ALIASES: Record<string, string> = {
  jpeg: 'jpg',
  jpe: 'jpg',
  jfif: 'jpg',
  pjpeg: 'jpg',
};

const OFFICE = 'application/vnd.openxmlformats-officedocument';

const EXTENSION_MIME_TYPES: Record<string, string> = {
  jpg: 'image/jpeg image/jpg image/pjpeg',
  png: 'image/png image/x-png',
  webp: 'image/webp',
  gif: 'image/gif',
  heic: 'image/heic image/heic-sequence',
  heif: 'image/heif image/heif-sequence',
  pdf: 'application/pdf',
  doc: 'application/msword',
  docx: `${OFFICE}.wordprocessingml.document`,
  xls: 'application/vnd.ms-excel',
  xlsx: `${OFFICE}.spreadsheetml.sheet`,
  zip: 'application/zip application/x-zip-compressed application/zip-compressed application/x-zip multipart/x-zip',
  txt: 'text/plain',
  csv: 'text/csv text/x-csv application/csv text/comma-separated-values',
  pptx: `${OFFICE}.presentationml.presentation`,
  odt: 'application/vnd.oasis.opendocument.text',
  ods: 'application/vnd.oasis.opendocument.spreadsheet',
  json: 'application/json',
  rar: 'application/vnd.rar application/x-rar-compressed application/x-rar',
  '7z': 'application/x-7z-compressed',
  psd: 'image/vnd.adobe.photoshop',
  svg: 'image/svg+xml',
  mp3: 'audio/mpeg audio/mp3',
  wav: 'audio/wav audio/x-wav audio/wave',
  m4a: 'audio/mp4 audio/x-m4a',
  mp4: 'video/mp4',
  mov: 'video/quicktime',
  webm: 'video/webm',
};

export const MIME_EXTENSIONS = new Map(
  Object.entries(EXTENSION_MIME_TYPES).flatMap(([extension, types]) =>
    list(types).map((type) => [type, extension] as const),
  ),
);

const bareName = (name: string | null | undefined) => (name ?? '').trim().replace(/\.+$/, '');

/** In small letters, without the dot; empty when there is none. */
export function fileExtension(name: string | null | undefined): string {
  const bare = bareName(name);
  const dot = bare.lastIndexOf('.');
  const extension = dot < 0 ? '' : bare.slice(dot + 1).toLowerCase();
  return Object.hasOwn(EXTENSION_ALIASES, extension) ? EXTENSION_ALIASES[extension]! : extension;
}

/** The program type that a name like "invoice.exe.pdf" hides. */
export function hiddenProgramExt(name: string | null | undefined): string | null {
  const inner = bareName(name).split('.').slice(1, -1);
  return (
    inner
      .map((part) => part.trim().toLowerCase())
      .find((part) => ALWAYS_BLOCKED_EXTENSIONS.includes(part)) ?? null
  );
}

function allowedExtensions(purpose: UploadPurpose): string[] {
  if (purpose === 'project') return PROJECT_EXTENSIONS;
  if (purpose === 'delivery') return [...CHAT_EXTENSIONS, ...DELIVERY_ONLY_EXTENSIONS];
  return CHAT_EXTENSIONS;
}

/** The extension whose rules a file follows, by its name or else by its type; null when refused. */
export function resolveExtension(
  name: string | null | undefined,
  type: string | null | undefined,
  purpose: UploadPurpose,
): string | null {
  const allowed = allowedExtensions(purpose);
  const extension = fileExtension(name);
  if (BLOCKED_EXTENSIONS.includes(extension)) return null;
  if (allowed.includes(extension)) return extension;
  if ([...CHAT_EXTENSIONS, ...DELIVERY_ONLY_EXTENSIONS].includes(extension)) return null;
  const byType = MIME_EXTENSIONS.get(bareType(type));
  return byType && allowed.includes(byType) ? byType : null;
}

/** Without parameters such as a character set. */
export function bareType(type: string | null | undefined): string {
  return (type ?? '').split(';')[0]!.trim().toLowerCase();
}

export function uploadCapMb(name: string | null | undefined, purpose: UploadPurpose): number {
  const extension = fileExtension(name);
  if (purpose === 'delivery' && DELIVERY_LARGE_EXTENSIONS.includes(extension)) {
    return DELIVERY_MAX_MB;
  }
  return CHAT_VIDEO_EXTENSIONS.includes(extension) ? CHAT_VIDEO_MAX_MB : MAX_UPLOAD_SIZE_MB;
}

/** The types that the document picker offers; null for any file. */
export function pickerTypes(purpose: UploadPurpose): string[] | null {
  if (purpose === 'delivery') return null;
  return [...MIME_EXTENSIONS]
    .filter(([, extension]) => CHAT_EXTENSIONS.includes(extension))
    .map(([type]) => type);
}
