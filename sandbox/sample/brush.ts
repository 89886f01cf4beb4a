import type { Dice } from './randomness';

/** Colours and shapes from which the sample pictures are made, on a field of 800 by 600. */

export interface Paint {
  from: string;
  to: string;
  ink: string;
  paper: string;
  bright: string;
  warm: string;
  soft: string;
}

export const PAINTS: readonly Paint[] = [
  ['#1e1b4b', '#6d28d9', '#1e1b4b', '#ffffff', '#a78bfa', '#fbbf24', '#ede9fe'],
  ['#0f766e', '#34d399', '#134e4a', '#ffffff', '#2dd4bf', '#fb923c', '#ccfbf1'],
  ['#7c2d12', '#f59e0b', '#451a03', '#fffbeb', '#fbbf24', '#ef4444', '#fef3c7'],
  ['#1e3a8a', '#38bdf8', '#172554', '#ffffff', '#60a5fa', '#f472b6', '#dbeafe'],
  ['#831843', '#fb7185', '#500724', '#fff1f2', '#f472b6', '#fcd34d', '#ffe4e6'],
  ['#14532d', '#84cc16', '#052e16', '#f7fee7', '#4ade80', '#fb923c', '#dcfce7'],
  ['#334155', '#94a3b8', '#0f172a', '#ffffff', '#38bdf8', '#f97316', '#e2e8f0'],
  ['#f5d0a9', '#f8efe2', '#5b3a1e', '#ffffff', '#0d9488', '#dc6b3f', '#fdf2e4'],
  ['#c7d2fe', '#f5f3ff', '#312e81', '#ffffff', '#6366f1', '#f43f5e', '#eef2ff'],
  ['#99f6e4', '#ecfeff', '#134e4a', '#ffffff', '#0891b2', '#f59e0b', '#e0f2fe'],
].map(([from, to, ink, paper, bright, warm, soft]) => ({
  from: from!,
  to: to!,
  ink: ink!,
  paper: paper!,
  bright: bright!,
  warm: warm!,
  soft: soft!,
}));

export const round = (value: number) => Math.round(value * 10) / 10;

export function box(
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  fill: string,
  more = '',
) {
  return `<rect x="${round(x)}" y="${round(y)}" width="${round(w)}" height="${round(h)}" rx="${r}" fill="${fill}" ${more}/>`;
}

export function disc(x: number, y: number, r: number, fill: string, more = '') {
  return `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="${fill}" ${more}/>`;
}

export function shape(d: string, fill: string, more = '') {
  return `<path d="${d}" fill="${fill}" ${more}/>`;
}

export function stroke(d: string, colour: string, width: number, more = '') {
  return `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
}

export function group(transform: string, parts: readonly string[]) {
  return `<g transform="${transform}">${parts.join('')}</g>`;
}

export function series<T>(count: number, make: (index: number) => T): T[] {
  return Array.from({ length: count }, (_, index) => make(index));
}

/** A sheet that lies above the ground, with its shadow. */
export function sheet(x: number, y: number, w: number, h: number, r: number, fill: string) {
  return (
    box(x + 4, y + 18, w, h, r, '#000000', 'opacity="0.1"') +
    box(x, y + 8, w, h, r, '#000000', 'opacity="0.12"') +
    box(x, y, w, h, r, fill)
  );
}

export function star(x: number, y: number, outer: number, inner: number, points: number, turn = 0) {
  const corners = series(points * 2, (i) => {
    const angle = (Math.PI * i) / points + turn - Math.PI / 2;
    const reach = i % 2 ? inner : outer;
    return `${round(x + Math.cos(angle) * reach)} ${round(y + Math.sin(angle) * reach)}`;
  });
  return `M${corners.join('L')}Z`;
}

export const sparkle = (x: number, y: number, size: number, fill: string) =>
  shape(star(x, y, size, size * 0.28, 4), fill);

export function backdrop(d: Dice, p: Paint): string {
  const ground = d.pick(['rings', 'dots', 'waves', 'tiles', 'rays']);
  switch (ground) {
    case 'rings': {
      const x = d.whole(0, 800);
      const y = d.pick([0, 600]);
      return series(5, (i) =>
        disc(x, y, 120 + i * 95, 'none', `stroke="${p.paper}" stroke-width="26" opacity="0.07"`),
      ).join('');
    }
    case 'dots':
      return series(60, (i) =>
        disc(40 + (i % 10) * 80, 40 + Math.floor(i / 10) * 104, 5, p.paper, 'opacity="0.16"'),
      ).join('');
    case 'waves':
      return series(3, (i) => {
        const y = 380 + i * 70 + d.whole(-15, 15);
        return shape(
          `M0 ${y}C200 ${y - 90} 320 ${y + 70} 480 ${y}S720 ${y - 70} 800 ${y}V600H0Z`,
          p.paper,
          'opacity="0.09"',
        );
      }).join('');
    case 'tiles':
      return series(12, (i) =>
        shape(
          star(100 + (i % 4) * 200, 100 + Math.floor(i / 4) * 200, 100, 76, 8, Math.PI / 8),
          'none',
          `stroke="${p.paper}" stroke-width="3" opacity="0.16"`,
        ),
      ).join('');
    default:
      return series(9, (i) => {
        const angle = (Math.PI * (i + 0.5)) / 9;
        const reach = 1000;
        const at = (a: number) =>
          `${round(400 - Math.cos(a) * reach)} ${round(620 - Math.sin(a) * reach)}`;
        return shape(`M400 620L${at(angle)}L${at(angle + 0.17)}Z`, p.paper, 'opacity="0.07"');
      }).join('');
  }
}

/** Lines of text, seen from too far away to read. */
export function textLines(d: Dice, x: number, y: number, w: number, count: number, colour: string) {
  return series(count, (i) =>
    box(x, y + i * 24, w * (0.55 + d.next() * 0.45), 10, 5, colour, 'opacity="0.45"'),
  ).join('');
}

export function bars(
  d: Dice,
  x: number,
  base: number,
  w: number,
  tall: number,
  p: Paint,
  count = 6,
) {
  const step = w / count;
  return series(count, (i) => {
    const h = tall * (0.25 + (0.65 * (i + 1)) / count + d.next() * 0.1);
    return box(x + i * step, base - h, step * 0.62, h, 6, i === count - 1 ? p.warm : p.bright);
  }).join('');
}

export function donut(x: number, y: number, r: number, width: number, parts: readonly string[]) {
  const round2 = 2 * Math.PI * r;
  return parts
    .map((colour, i) => {
      const share = (i === 0 ? 0.45 : 0.55 / (parts.length - 1)) * round2;
      const before = i === 0 ? 0 : (0.45 + (0.55 * (i - 1)) / (parts.length - 1)) * round2;
      return disc(
        x,
        y,
        r,
        'none',
        `stroke="${colour}" stroke-width="${width}" stroke-dasharray="${round(share - 4)} ${round(round2)}" stroke-dashoffset="${round(-before)}"`,
      );
    })
    .join('');
}

export function phone(x: number, y: number, h: number, inside: string, p: Paint) {
  const w = h * 0.5;
  return (
    sheet(x, y, w, h, 34, p.ink) +
    box(x + 10, y + 10, w - 20, h - 20, 26, p.paper) +
    box(x + w / 2 - 28, y + 20, 56, 10, 5, p.ink) +
    inside
  );
}
