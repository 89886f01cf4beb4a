/*
 * Turns a look and a seed into a head-and-shoulders picture, returned as one string of SVG markup.
 * The seed feeds a dice that picks the colours, the glasses and the depth of the smile, while the
 * look decides which shapes are drawn. Shapes that differ by look come in two layers, one painted
 * before the body and one after the face, and the other parts are shared. Nothing is stored
 * between calls.
 */
import { dice } from './randomness';

/** Portraits of the sample people: plain shapes, a face that is friendly from 16 points up. */

const SKINS = ['#f3cfb3', '#e8b48f', '#d79a6e', '#c2845a', '#a86d45'] as const;
/**
 * Grey has to stay last: drawPortrait cuts the list to its first four colours for two of the
 * looks.
 */
const HAIRS = ['#1c1410', '#2b1d16', '#3d2a1f', '#5a3d2b', '#6b6b6b'] as const;
const CLOTHES = [
  '#1d4ed8',
  '#0f766e',
  '#9d174d',
  '#4338ca',
  '#b45309',
  '#334155',
  '#166534',
] as const;
const SCARVES = ['#e7d8c9', '#334155', '#9f1239', '#0f766e', '#6d28d9', '#d6a77a'] as const;
/**
 * In each pair the first colour is the top of the background and the second the bottom.
 */
const GROUNDS = [
  ['#c7d2fe', '#818cf8'],
  ['#a7f3d0', '#34d399'],
  ['#fde68a', '#f59e0b'],
  ['#fecdd3', '#fb7185'],
  ['#bae6fd', '#38bdf8'],
  ['#e9d5ff', '#c084fc'],
  ['#e2e8f0', '#94a3b8'],
] as const;

/** How a person is drawn: `scarf` and `long` for women, `short` and `beard` for men. */
export type Look = 'scarf' | 'long' | 'short' | 'beard' | 'bald';

export const LOOKS: readonly Look[] = ['scarf', 'long', 'short', 'beard', 'bald'];

export function drawPortrait(look: Look, seed: string): string {
  // The look is not part of the key. Each draw below is made for each look, even a scarf colour
  // that goes unused, so the number and order of calls stay the same.
  const d = dice(`portrait/${seed}`);
  const skin = d.pick(SKINS);
  // Grey suits the short cuts only: the others are drawn young.
  const hair = d.pick(look === 'scarf' || look === 'long' ? HAIRS.slice(0, 4) : HAIRS);
  const cloth = d.pick(CLOTHES);
  const scarf = d.pick(SCARVES);
  const [light, deep] = d.pick(GROUNDS);
  const glasses = d.next() < 0.3;
  // This is the control point of a quadratic curve, which dips half as far: 8 bends the mouth by 4
  // units, 16 by 8.
  const smile = d.whole(8, 16);

  const behind = {
    scarf: `<path d="M118 190C118 96 152 62 200 62s82 34 82 128c0 60-24 108-82 120c-58-12-82-60-82-120Z" fill="${scarf}"/>`,
    long: `<path d="M122 300V170c0-64 34-98 78-98s78 34 78 98v130q-78 34-156 0Z" fill="${hair}"/>`,
    short: '',
    beard: '',
    bald: '',
  }[look];

  const above = {
    scarf: `<path d="M138 196c-4-84 26-112 62-112s66 28 62 112c4-62-22-86-62-86s-66 24-62 86Z" fill="${scarf}"/><path d="M134 236q66 78 132 0q16 60 44 90q-110 40-220 0q28-30 44-90Z" fill="${scarf}"/><path d="M150 276q50 36 104-8" fill="none" stroke="#000" stroke-opacity="0.12" stroke-width="5" stroke-linecap="round"/>`,
    long: `<path d="M138 182C134 108 164 84 204 84c44 0 62 36 58 98c-10-40-30-58-62-64c-14 26-36 44-62 64Z" fill="${hair}"/>`,
    short: `<path d="M136 178c-10-66 22-100 66-100s74 32 62 100c-6-26-14-42-28-50c-30 8-60 4-76-6c-14 14-20 30-24 56Z" fill="${hair}"/>`,
    beard: `<path d="M136 176c-8-64 22-98 64-98s72 34 64 98c-8-28-18-40-32-46c-24 6-44 4-62-2c-18 8-28 22-34 48Z" fill="${hair}"/><path d="M140 196c0 62 28 88 60 88s60-26 60-88c-8 26-22 34-36 32q-24-10-48 0c-14 2-28-6-36-32Z" fill="${hair}"/>`,
    bald: `<path d="M138 190c-6-20-4-40 2-54c2 18 2 34-2 54ZM262 190c6-20 4-40-2-54c-2 18-2 34 2 54Z" fill="${hair}"/>`,
  }[look];

  // SVG paints in document order, so this array is the stacking: ears go over the face, and hair
  // over the ears. The group maps x to 1.2x - 40 and y to 1.2y - 24, which keeps x = 200 centred
  // and pushes the shoulders' base from 400 to 456, below the visible edge.
  return [
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400">',
    `<linearGradient id="ground" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>`,
    '<rect width="400" height="400" fill="url(#ground)"/>',
    '<g transform="translate(-40 -24) scale(1.2)">',
    behind,
    `<path d="M60 400c0-76 50-108 140-108s140 32 140 108Z" fill="${cloth}"/>`,
    `<path d="M170 250h60v44q-30 34-60 0Z" fill="${skin}"/><path d="M170 262q30 26 60 0v12q-30 24-60 0Z" fill="#000" opacity="0.1"/>`,
    `<path d="M138 176c0-58 26-86 62-86s62 28 62 86c0 62-28 100-62 100s-62-38-62-100Z" fill="${skin}"/>`,
    look === 'scarf' || look === 'long'
      ? ''
      : `<circle cx="136" cy="188" r="13" fill="${skin}"/><circle cx="264" cy="188" r="13" fill="${skin}"/>`,
    above,
    '<ellipse cx="176" cy="180" rx="6.5" ry="8" fill="#1f1510"/><ellipse cx="224" cy="180" rx="6.5" ry="8" fill="#1f1510"/>',
    `<path d="M163 161q13-8 25 0M212 161q13-8 25 0" fill="none" stroke="${look === 'bald' ? hair : '#2b1d16'}" stroke-width="5" stroke-linecap="round"/>`,
    '<path d="M200 186q-7 20 3 22" fill="none" stroke="#000" stroke-opacity="0.18" stroke-width="4" stroke-linecap="round"/>',
    `<path d="M180 228q20 ${smile} 40 0" fill="none" stroke="#8c2f2f" stroke-width="6" stroke-linecap="round"/>`,
    glasses
      ? '<g fill="#fff" fill-opacity="0.18" stroke="#1f2937" stroke-width="4.5"><rect x="153" y="164" width="40" height="32" rx="13"/><rect x="207" y="164" width="40" height="32" rx="13"/><path d="M193 178h14"/></g>'
      : '',
    '</g></svg>',
  ].join('');
}
