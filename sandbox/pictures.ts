/**
 * The pictures of the sample world. Nothing is stored: a picture's name says what to draw, so every
 * service, work and person has its own, in the sizes that the real server keeps beside an upload.
 */
import { drawPortrait, LOOKS, type Look } from './sample/portraits';
import { drawScene } from './sample/scenes';

const SCENE_WIDTHS_PX: Readonly<Record<string, number>> = {
  '.jpg': 1600,
  '_t.jpg': 400,
  '_t.webp': 400,
  '_c.webp': 720,
  '_m.webp': 1200,
};
const PORTRAIT_WIDTHS_PX: Readonly<Record<string, number>> = {
  '.png': 512,
  '_96.webp': 96,
  '_256.webp': 256,
};
/** Pictures from before the server made small sizes: their seeds begin so, and only the full size is there. */
export const WITHOUT_SIZES = 'old';
const KEPT_PICTURES = 400;

const kept = new Map<string, Promise<Buffer>>();

/** `/uploads/services/design-creative-7a.jpg` */
export const scenePath = (folder: 'services' | 'portfolio', scene: string, seed: string) =>
  `/uploads/${folder}/${scene}-${seed}.jpg`;

/** `/uploads/avatars/scarf-noor.png` */
export const portraitPath = (look: Look, seed: string) => `/uploads/avatars/${look}-${seed}.png`;

/** What a path asks for, and how wide; null when there is no such picture. */
export function drawingOf(path: string): { svg: string; width: number } | null {
  const [, folder, subject, seed, ending] =
    /^\/uploads\/(services|portfolio|avatars)\/([a-z-]+)-([a-z0-9]+)((?:_[a-z0-9]+)?\.[a-z]+)$/.exec(
      path,
    ) ?? [];
  if (!folder || !subject || !seed || !ending) return null;
  if (seed.startsWith(WITHOUT_SIZES) && ending.startsWith('_')) return null;

  const widths = folder === 'avatars' ? PORTRAIT_WIDTHS_PX : SCENE_WIDTHS_PX;
  const width = Object.hasOwn(widths, ending) ? widths[ending] : undefined;
  if (!width) return null;
  if (folder === 'avatars') {
    const look = LOOKS.find((one) => one === subject);
    return look ? { svg: drawPortrait(look, seed), width } : null;
  }
  const svg = drawScene(subject, seed);
  return svg ? { svg, width } : null;
}

async function toPng(svg: string, width: number): Promise<Buffer> {
  // Loaded with the first picture: the native part would keep every test process alive.
  const { renderAsync } = await import('@resvg/resvg-js');
  const image = await renderAsync(svg, {
    fitTo: { mode: 'width', value: width },
    font: { loadSystemFonts: false },
  });
  return image.asPng();
}

/** The bytes behind a sample picture's path. PNG whatever the name's ending says: browsers go by the type. */
export async function drawnPicture(path: string): Promise<{ type: string; bytes: Buffer } | null> {
  const drawing = drawingOf(path);
  if (!drawing) return null;
  let bytes = kept.get(path);
  if (!bytes) {
    bytes = toPng(drawing.svg, drawing.width);
    kept.set(path, bytes);
    const [oldest] = kept.keys();
    if (kept.size > KEPT_PICTURES && oldest) kept.delete(oldest);
  }
  return { type: 'image/png', bytes: await bytes };
}
