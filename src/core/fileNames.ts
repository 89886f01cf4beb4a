/** Marks that turn the letters after them: with one, "fdp.zip" is read as "piz.pdf". */
const TURNING_MARKS = /[\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/g;

/** The name of somebody's file as it is written, and as it may be shown and sent. */
export function plainFileName(name: string): string {
  return name.replace(TURNING_MARKS, '');
}

/** The name of a file as its address ends with it; empty when that ends with none. */
export function fileNameIn(address: string): string {
  const name = address
    .replace(/[?#].*$/s, '')
    .replace(/\/+$/, '')
    .split('/')
    .at(-1)!;
  try {
    return plainFileName(decodeURIComponent(name));
  } catch {
    return plainFileName(name);
  }
}
