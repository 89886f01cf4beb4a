/** The order decides between two that are equally close. */
const WEBMAIL_DOMAINS = [
  'gmail.com',
  'yahoo.com',
  'hotmail.com',
  'outlook.com',
  'icloud.com',
  'live.com',
  'protonmail.com',
];
const MAX_TYPOS = 2;

/** The address with its domain corrected, when that looks like a mistyped webmail domain. */
export function suggestEmail(email: string): string | null {
  const at = email.lastIndexOf('@');
  if (at <= 0) return null;
  const domain = email
    .slice(at + 1)
    .trim()
    .toLowerCase()
    .replace(/\.+$/, '');
  if (!domain || WEBMAIL_DOMAINS.includes(domain)) return null;

  let closest: string | null = null;
  let fewest = MAX_TYPOS + 1;
  for (const candidate of WEBMAIL_DOMAINS) {
    const typos = typoDistance(domain, candidate);
    if (typos < fewest) [closest, fewest] = [candidate, typos];
  }
  return closest && `${email.slice(0, at + 1)}${closest}`;
}

/**
 * Characters to insert, delete, replace or swap with their neighbour to turn one text into the
 * other, no stretch being edited twice.
 */
function typoDistance(from: string, to: string): number {
  let beforeLast: number[] = [];
  let last = Array.from({ length: to.length + 1 }, (_, column) => column);
  for (let row = 1; row <= from.length; row++) {
    const current = [row];
    for (let column = 1; column <= to.length; column++) {
      const same = from[row - 1] === to[column - 1];
      const swapped =
        row > 1 &&
        column > 1 &&
        from[row - 1] === to[column - 2] &&
        from[row - 2] === to[column - 1];
      current[column] = Math.min(
        last[column]! + 1,
        current[column - 1]! + 1,
        last[column - 1]! + (same ? 0 : 1),
        swapped ? beforeLast[column - 2]! + 1 : Number.POSITIVE_INFINITY,
      );
    }
    beforeLast = last;
    last = current;
  }
  return last[to.length]!;
}
