/** Width and height in pixels, from the beginning of a picture's file. */
export type PictureSize = { width: number; height: number };

/**
 * Past the end of a short buffer this compares a shorter string and gives false; it doesn't throw
 * as the number readers do.
 */
const hasWord = (bytes: Buffer, word: string, at: number) =>
  bytes.toString('latin1', at, at + word.length) === word;

export function pictureSize(bytes: Buffer): PictureSize | null {
  try {
    if (hasWord(bytes, 'PNG', 1))
      return { width: bytes.readUInt32BE(16), height: bytes.readUInt32BE(20) };
    if (bytes.readUInt16BE(0) === 0xffd8) return jpegSize(bytes);
    if (hasWord(bytes, 'WEBP', 8)) return webpSize(bytes);
  } catch {
    // It ends before its size is told.
  }
  return null;
}

function jpegSize(bytes: Buffer): PictureSize | null {
  // Segments follow the two opening bytes. A segment's length counts itself but not its marker:
  // one at 2 with length 4 puts the next at 2 + 2 + 4 = 8.
  let at = 2;
  while (bytes[at] === 0xff) {
    const kind = bytes.readUInt8(at + 1);
    // These three markers lie in the frame range but carry tables or are reserved.
    const isFrame = kind >= 0xc0 && kind <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(kind);
    if (isFrame) return { width: bytes.readUInt16BE(at + 7), height: bytes.readUInt16BE(at + 5) };
    at += 2 + bytes.readUInt16BE(at + 2);
  }
  return null;
}

function webpSize(bytes: Buffer): PictureSize | null {
  if (hasWord(bytes, 'VP8X', 12))
    return { width: bytes.readUIntLE(24, 3) + 1, height: bytes.readUIntLE(27, 3) + 1 };
  if (hasWord(bytes, 'VP8L', 12)) {
    // Two 14-bit numbers, each one less than the side: 711 means 712.
    const sides = bytes.readUInt32LE(21);
    return { width: (sides & 0x3fff) + 1, height: ((sides >> 14) & 0x3fff) + 1 };
  }
  // The upper two bits hold a scale, hence the mask.
  if (hasWord(bytes, 'VP8 ', 12))
    return { width: bytes.readUInt16LE(26) & 0x3fff, height: bytes.readUInt16LE(28) & 0x3fff };
  return null;
}
