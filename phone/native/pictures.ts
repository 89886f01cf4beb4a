// Pictures that the app shows: loaded over the same line as its calls, each once.
import { readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join, parse } from 'node:path';
import type { Phone } from '../phone';

interface Size {
  width: number;
  height: number;
}

interface Picture extends Size {
  bytes: Buffer;
}

export function createPictures({ project, files, line }: Phone) {
  const loaded = new Map<string, Promise<Picture>>();

  async function bytesOf(address: string): Promise<Buffer> {
    const file = files.get(address);
    if (file) return file;
    if (address.startsWith('data:')) return Buffer.from(address.split(',')[1] ?? '', 'base64');
    if (!address.includes(':')) return readFile(resourceNamed(project, address));
    const { status, bytes } = await line.get(address);
    if (status !== 200) throw new Error(`Unexpected HTTP code ${status}`);
    return bytes;
  }

  return {
    load(address: string): Promise<Picture> {
      const known = loaded.get(address);
      if (known) return known;
      const loading = bytesOf(address).then((bytes) => ({ bytes, ...sizeIn(bytes) }));
      loaded.set(address, loading);
      // The next view that shows it tries again.
      loading.catch(() => loaded.delete(address));
      return loading;
    },
    /** Of a file that a picker gives; none when it is no picture. */
    size(bytes: Buffer): Partial<Size> {
      try {
        return sizeIn(bytes);
      } catch {
        return {};
      }
    },
  };
}

/** One of the app's own pictures, by the name that a release gives it (assetPathUtils.js). */
function resourceNamed(project: string, name: string): string {
  const folder = join(project, 'assets');
  const nameOf = (file: string) => {
    const { dir, name } = parse(file);
    return join('assets', dir, name).toLowerCase().replaceAll('/', '_').replace(/\W/g, '');
  };
  const file = readdirSync(folder, { recursive: true, encoding: 'utf8' }).find(
    (one) => nameOf(one) === name,
  );
  if (!file) throw new Error(`The app has no picture named ${name}`);
  return join(folder, file);
}

/** From the head of a PNG, JPEG, WebP or GIF; the phone knows no SVG as a picture. */
function sizeIn(bytes: Buffer): Size {
  const head = bytes.toString('latin1', 0, 60);
  if (head.startsWith('\x89PNG')) {
    return { width: bytes.readUInt32BE(16), height: bytes.readUInt32BE(20) };
  }
  if (head.startsWith('GIF')) {
    return { width: bytes.readUInt16LE(6), height: bytes.readUInt16LE(8) };
  }
  if (head.startsWith('WEBPVP8X', 8)) {
    return { width: 1 + bytes.readUIntLE(24, 3), height: 1 + bytes.readUIntLE(27, 3) };
  }
  if (head.startsWith('WEBPVP8L', 8)) {
    const bits = bytes.readUInt32LE(21);
    return { width: (bits & 0x3fff) + 1, height: ((bits >> 14) & 0x3fff) + 1 };
  }
  if (head.startsWith('WEBP', 8)) {
    return { width: bytes.readUInt16LE(26) & 0x3fff, height: bytes.readUInt16LE(28) & 0x3fff };
  }
  if (head.startsWith('\xff\xd8')) {
    // The frame's own segment among the others; C4, C8 and CC are no frames.
    for (let at = 2; at < bytes.length - 9; at += 2 + bytes.readUInt16BE(at + 2)) {
      const marker = bytes.readUInt8(at + 1);
      if (marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)) {
        return { width: bytes.readUInt16BE(at + 7), height: bytes.readUInt16BE(at + 5) };
      }
    }
  }
  throw new Error(`Not a picture that the phone can show: ${JSON.stringify(head)}`);
}
