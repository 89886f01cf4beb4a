import { PixelRatio, Platform } from 'react-native';

/** The phone's font size setting, 1 for normal. */
export function fontScale(): number {
  return PixelRatio.getFontScale();
}

const EVEN_GROWTH_UNTIL_API = 33;
const SIZES = [0, 8, 10, 12, 14, 18, 20, 24, 30, 100];
/** What Android makes of them by its setting: small letters grow more than large ones. */
const ENLARGED: readonly [setting: number, sizes: readonly number[]][] = [
  [1, SIZES],
  [1.15, [0, 9.2, 11.5, 13.8, 16.4, 19.8, 21.8, 25.2, 30, 100]],
  [1.3, [0, 10.4, 13, 15.6, 18.8, 21.6, 23.6, 26.4, 30, 100]],
  [1.5, [0, 12, 15, 18, 22, 24, 26, 28, 30, 100]],
  [1.8, [0, 14.4, 18, 21.6, 24.4, 27.6, 30.8, 32.8, 34.8, 100]],
  [2, [0, 16, 20, 24, 26, 30, 34, 36, 38, 100]],
];

const SETTINGS = ENLARGED.map(([setting]) => setting);

let latest = { scale: 1, sizes: SIZES as readonly number[] };

/** What becomes of `SIZES` with this setting. */
function enlargedSizes(scale: number): readonly number[] {
  if (latest.scale !== scale) {
    const sizes = SIZES.map((_, place) =>
      along(
        scale,
        SETTINGS,
        ENLARGED.map(([, drawn]) => drawn[place]!),
      ),
    );
    latest = { scale, sizes };
  }
  return latest.sizes;
}

/** Points on the screen for a font size or a line height, both of which follow the setting. */
export function enlargedText(
  size: number,
  scale = fontScale(),
  apiLevel = Number(Platform.Version),
): number {
  const isEven = scale <= 1 || scale > SETTINGS.at(-1)! || apiLevel <= EVEN_GROWTH_UNTIL_API;
  return isEven ? size * scale : along(size, SIZES, enlargedSizes(scale));
}

/** The other way round: the size that is drawn in so many points. */
export const sizeDrawnIn = (points: number, asDrawn: (size: number) => number) =>
  along(
    points,
    SIZES.map((size) => asDrawn(size)),
    SIZES,
  );

/** The value at a place on the straight lines between these points. */
function along(place: number, places: readonly number[], values: readonly number[]): number {
  const reached = places.findIndex((one) => place <= one);
  const next = reached === -1 ? places.length - 1 : Math.max(1, reached);
  const [from, to] = [places[next - 1]!, places[next]!];
  const [start, end] = [values[next - 1]!, values[next]!];
  return start + ((place - from) / (to - from)) * (end - start);
}
