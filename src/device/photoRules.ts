const ENDINGS: Record<string, string> = {
  'image/jpeg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
};

/** Some galleries say "image/jpg", which servers refuse. */
export function photoType(type: string | null | undefined): string | undefined {
  const clean = type?.trim().toLowerCase();
  return clean === 'image/jpg' ? 'image/jpeg' : clean || undefined;
}

/** The type that a photo is written anew in, or null when its file stays as it is. */
export function writtenType(
  type: string | undefined,
  options: { quality: number; maxSide?: number },
): string | null {
  if (!options.maxSide && options.quality >= 1) return null;
  // Written anew, an animation would stand still.
  if (type === 'image/gif') return null;
  return type === 'image/png' || type === 'image/webp' ? type : 'image/jpeg';
}

export type Sides = { width: number; height: number };

/**
 * The sides that fit into a square of `maxSide`, or null when the picture stays as it is. A long page
 * is made smaller only as far as neither side falls below `least`.
 */
export function fittedSides(
  width: number,
  height: number,
  maxSide: number | undefined,
  least: Sides = { width: 0, height: 0 },
): Sides | null {
  const scale = Math.max(
    (maxSide ?? Number.POSITIVE_INFINITY) / Math.max(width, height),
    least.width / width,
    least.height / height,
  );
  if (scale >= 1) return null;
  return {
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  };
}

/** The same name with the ending of the type that the picture now has. */
export function nameWithEnding(name: string | undefined, type: string): string | undefined {
  const ending = ENDINGS[type];
  if (!name || !ending) return name;
  const dot = name.lastIndexOf('.');
  return `${dot > 0 ? name.slice(0, dot) : name}.${ending}`;
}
