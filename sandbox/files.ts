/*
 * Takes uploaded files into the world's memory and hands them out again. `readParts` reads the
 * form, `receiveUpload` checks and stores the file, and the path it is stored under serves as both
 * its key and its address. Folders decide who may fetch: attachments need a signed link that
 * expires, while the others are served directly below `/uploads/`. Messages and deliveries later
 * name a file by its address, and `refuseForeignFiles` compares that with the owner noted at the
 * upload.
 */
import { createHmac, randomBytes } from 'node:crypto';
import { basename, extname } from 'node:path';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { UploadedFile } from '@/core/records/messages';
import {
  DELIVERY_MAX_MB,
  hiddenProgramExt,
  MB,
  resolveExtension,
  type UploadPurpose,
  uploadCapMb,
} from '@/files/uploadKinds';
import { group, text, whole } from './fields';
import { drawnPicture } from './pictures';
import { notFound, Refusal, refuse } from './refusals';
import { noteBody } from './stage';
import {
  type Account,
  defineTable,
  MINUTE_MS,
  mustBeSignedIn,
  personOf,
  type World,
} from './world';

/** The largest that any kind of file may be. */
const MOST_BYTES = DELIVERY_MAX_MB * MB;
/**
 * Long enough to open or download a file, after which a new link has to be asked for.
 */
const LINK_LIFE_MS = 10 * MINUTE_MS;

/** Anything else is offered as a download: it could carry scripts. */
const SHOWN_INLINE = /^(image\/(png|jpeg|webp|gif)|application\/pdf|video\/|audio\/|text\/plain)/;

interface StoredFile {
  /** The path from the site's root. */
  id: string;
  filename: string;
  /**
   * The type that the sender declared; it also decides how the file is served later.
   */
  mime_type: string;
  bytes: Buffer;
  /**
   * Null when the upload came from nobody signed in. Such a file matches no person, so nobody can
   * hand it over as their own.
   */
  owner_id: string | null;
}

const storedFiles = defineTable<StoredFile>('files');

type Folder = 'attachments' | 'avatars' | 'services' | 'portfolio' | 'projects';

interface UploadRules {
  folder: Folder;
  /** Decides on the kinds of files and their sizes. */
  purpose?: UploadPurpose;
  /**
   * Narrows what the purpose accepts, going by the declared type; it does not replace the other
   * checks.
   */
  only?: 'images';
  /** Refuses what is in the file. */
  check?: (bytes: Buffer) => void;
}

/** Takes a multipart upload: the part `file`, kept in the world, and the text fields beside it. */
export async function receiveUpload(
  request: FastifyRequest,
  world: World,
  rules: UploadRules,
): Promise<{ file: UploadedFile; fields: Record<string, string> }> {
  const { picked, fields } = await readParts(request);
  if (!picked) throw refuse(422, 'اختر ملفاً أولاً.', 'Choose a file first.');
  const { filename, mime_type } = picked;
  const { purpose = 'chat' } = rules;
  // The bytes are replaced by their count, so the note holds no file contents. It is made before
  // the checks, so refused uploads are noted too.
  noteBody(request, { ...fields, file: { ...picked, bytes: picked.bytes.length } });
  const isAccepted =
    !hiddenProgramExt(filename) &&
    resolveExtension(filename, mime_type, purpose) &&
    (!rules.only || mime_type.startsWith('image/'));
  if (!isAccepted)
    throw refuse(422, 'نوع الملف هذا غير مقبول.', 'This kind of file is not accepted.');
  // Reading already stops at the largest size for any kind; this is the limit for this kind of
  // file and purpose.
  const most = uploadCapMb(filename, purpose);
  if (picked.bytes.length > most * MB)
    throw refuse(
      413,
      `الملف أكبر من الحد المسموح وهو ${most} ميغابايت.`,
      `The file is bigger than the limit of ${most} MB.`,
    );
  // Runs last before storing: if it throws, nothing has been kept.
  rules.check?.(picked.bytes);
  const url = `/uploads/${rules.folder}/${storedName(world, filename, rules.folder)}`;
  storedFiles(world).add({ id: url, ...picked, owner_id: personOf(request)?.id ?? null });
  return { file: { url, filename, mime_type, size_bytes: picked.bytes.length }, fields };
}

/** Deliveries and evidence carry addresses alone, so a private file's name can be read there. */
function storedName(world: World, filename: string, folder: Folder): string {
  const ending = extname(filename).toLowerCase() || '.bin';
  // Outside the attachments the original name is dropped, and the id alone keeps addresses apart.
  if (folder !== 'attachments') return world.id() + ending;
  // Runs of anything but letters and digits become one hyphen, in any script, so Arabic names
  // survive. 'Final logo.PDF' turns into 'Final-logo-', eight characters of a new id and '.pdf';
  // the id keeps two files of the same name apart.
  const stem = basename(filename, extname(filename)).replace(/[^\p{L}\p{N}]+/gu, '-');
  return `${stem.slice(0, 60)}-${world.id().slice(0, 8)}${ending}`;
}

/** A form with at most one file, which stays with whoever asked for it. */
export async function receiveForm(request: FastifyRequest) {
  const { picked, fields } = await readParts(request);
  noteBody(request, {
    ...fields,
    ...(picked && { file: { ...picked, bytes: picked.bytes.length } }),
  });
  return { picked, fields };
}

/**
 * Leaves `picked` undefined when the form has no file, and the callers decide whether that is a
 * mistake.
 */
async function readParts(request: FastifyRequest) {
  if (!request.isMultipart())
    throw refuse(415, 'أرسل الملف كنموذج متعدد الأجزاء.', 'Send the file as a multipart form.');
  const fields: Record<string, string> = {};
  let picked: Omit<StoredFile, 'id' | 'owner_id'> | undefined;
  try {
    for await (const part of request.parts({
      limits: { fileSize: MOST_BYTES, files: 1 },
    })) {
      // A file has to be read to its end inside the loop, because the next part of the stream
      // comes only after it.
      if (part.type === 'field') fields[part.fieldname] = String(part.value);
      else
        picked = {
          filename: part.filename || 'file',
          mime_type: part.mimetype,
          bytes: await part.toBuffer(),
        };
    }
  } catch (error) {
    // Errors with a status, such as a file over the size limit, already say what is wrong and pass
    // through. The rest are taken as a broken upload.
    if ((error as { statusCode?: number }).statusCode) throw error;
    throw refuse(400, 'وصل الملف ناقصاً. حاول مرة أخرى.', 'The file arrived incomplete. Try again.');
  }
  return { picked, fields };
}

/** How messages and answers carry a file that was uploaded before. */
export const uploadedFile = group({
  url: text({ min: 1 }),
  filename: text({ min: 1 }),
  mime_type: text(),
  size_bytes: whole(),
});

/** People hand over what they uploaded themselves, and links of the web where these are taken. */
export function refuseForeignFiles(
  world: World,
  person: Account,
  urls: string[],
  { links = true } = {},
): void {
  for (const url of urls) {
    // Brings the forms of an address down to the stored key: the site's root is cut off, and
    // '/api/v1/files/attachments/a.pdf' becomes '/uploads/attachments/a.pdf'.
    const path = url
      .replace(world.site, '')
      .replace('/api/v1/files/attachments/', '/uploads/attachments/');
    // A path on this site has to be a stored file of this very person; an unknown path gives
    // undefined and fails too. Anything else has to be a web link, and passes only where `links`
    // is left on.
    const isFine = path.startsWith('/')
      ? storedFiles(world).get(path)?.owner_id === person.id
      : links && /^https?:\/\/[^\s/?#]+\S*$/i.test(path);
    if (!isFine)
      throw refuse(
        422,
        'أحد الملفات أو الروابط غير صالح.',
        'One of the files or links cannot be used.',
      );
  }
}

/** What is known of a file that was uploaded before. */
export function fileAt(world: World, url: string): UploadedFile | null {
  // Asks nothing about the owner; callers who need that use `refuseForeignFiles`. The returned
  // `url` is the stored path, even when a full address was given.
  const file = storedFiles(world).get(url.replace(world.site, ''));
  if (!file) return null;
  const { id, filename, mime_type, bytes } = file;
  return { url: id, filename, mime_type, size_bytes: bytes.length };
}

/** Pictures also answer under the names of their smaller variants, such as `x_t.webp` of `x.jpg`. */
function findFile(world: World, path: string): StoredFile | undefined {
  const exact = storedFiles(world).get(path);
  if (exact) return exact;
  // No smaller variant is made: a request for one gets the stored picture itself. The dot after
  // the stem matters, as 'x' would otherwise also match 'xy.jpg'.
  const stem = /^(.+)_(?:t|c|m|96|256)\.\w+$/.exec(path)?.[1];
  return stem
    ? storedFiles(world).find(
        (one) => one.id.startsWith(`${stem}.`) && one.mime_type.startsWith('image/'),
      )
    : undefined;
}

function sendFile(reply: FastifyReply, file: StoredFile): FastifyReply {
  // An SVG, for instance, is an image but not on the list, so it is downloaded and not opened in
  // the page. The `nosniff` header keeps browsers to the declared type, on which this choice
  // rests.
  const place = SHOWN_INLINE.test(file.mime_type) ? 'inline' : 'attachment';
  return reply
    .type(file.mime_type)
    .header('x-content-type-options', 'nosniff')
    .header(
      'content-disposition',
      `${place}; filename*=UTF-8''${encodeURIComponent(file.filename)}`,
    )
    .send(file.bytes);
}

/**
 * Made anew at each start, so links signed before a restart stop working.
 */
const linkSecret = randomBytes(32);
/**
 * The expiry is part of what is signed, so changing it in the address makes the signature wrong.
 */
const signLink = (name: string, expires: string) =>
  createHmac('sha256', linkSecret).update(`${name}\n${expires}`).digest('base64url');

export function register(app: FastifyInstance, world: World): void {
  app.get<{ Params: { name: string } }>('/files/attachments/:name/link', (request) => {
    mustBeSignedIn(request);
    const { name } = request.params;
    if (!findFile(world, `/uploads/attachments/${name}`)) throw notFound();
    // Kept as a string because the query brings it back as one, and the signature covers its exact
    // characters.
    const expires = String(world.now() + LINK_LIFE_MS);
    const query = new URLSearchParams({ expires, signature: signLink(name, expires) });
    const path = `/api/v1/files/attachments/${encodeURIComponent(name)}?${query}`;
    return {
      url: `${request.protocol}://${request.headers.host}${path}`,
      expires_in: LINK_LIFE_MS / 1000,
    };
  });

  app.get<{ Params: { name: string }; Querystring: { expires?: string; signature?: string } }>(
    '/files/attachments/:name',
    (request, reply) => {
      const { expires = '', signature } = request.query;
      const file = findFile(world, `/uploads/attachments/${request.params.name}`);
      // The signature takes the place of signing in, so a browser can open the link without
      // further headers. It is checked before the file's existence, so a request without a valid
      // link gets the same answer whether or not the file is there.
      if (signature !== signLink(request.params.name, expires) || Number(expires) <= world.now())
        throw refuse(403, 'انتهت صلاحية الرابط.', 'This link has expired.');
      if (!file) throw notFound();
      return sendFile(reply, file);
    },
  );
}

/** Pictures below the site's root: uploaded ones, then the drawn ones of the sample world. */
export function registerDownloads(app: FastifyInstance, world: World): void {
  app.get('/uploads/*', async (request, reply) => {
    // The query is cut off and the path decoded before the test below, so an attachments path
    // written with percent signs is recognised too, and names in Arabic match their stored keys.
    const path = decodeURIComponent(request.url.split('?')[0] ?? '');
    if (path.startsWith('/uploads/attachments/'))
      throw refuse(403, 'هذا الملف خاص.', 'This file is private.');
    const file = findFile(world, path);
    if (file) return sendFile(reply, file);
    // Reached when no upload has this path; an upload therefore wins over a drawn picture of the
    // same name.
    const drawn = await drawnPicture(path);
    if (!drawn) throw new Refusal(404, 'الصورة غير موجودة / This picture does not exist');
    return reply.type(drawn.type).header('cache-control', 'max-age=3600').send(drawn.bytes);
  });
}
