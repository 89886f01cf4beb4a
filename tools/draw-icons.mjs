// Draws the app's icons into assets/: the letter noon, a bowl that holds a dot.
import { mkdirSync, writeFileSync } from 'node:fs';
import { deflateSync } from 'node:zlib';

const BRAND = [29, 78, 216];
const BRAND_DEEP = [23, 37, 120];
const WHITE = [255, 255, 255];
const GOLD = [251, 191, 36];

// The sign in a unit square around its middle.
const BOWL = { y: -0.09, radius: 0.3, width: 0.13 };
const DOT = { y: -0.19, radius: 0.085 };

/** Distance from the bowl's stroke: a half circle with round ends that rise a little. */
function bowlDistance(x, y) {
  const dy = y - BOWL.y;
  const half = BOWL.width / 2;
  if (dy >= 0) return Math.abs(Math.hypot(x, dy) - BOWL.radius) - half;
  const rise = Math.min(-dy, 0.09);
  return Math.hypot(Math.abs(x) - BOWL.radius, dy + rise) - half;
}

function dotDistance(x, y) {
  return Math.hypot(x, y - DOT.y) - DOT.radius;
}

function mix(under, over, share) {
  return under.map((value, i) => value + (over[i] - value) * share);
}

/** `scale`: size of the sign; `corner`: rounding of the ground, or null for no ground. */
function draw(size, { scale, ground, corner = 0, bowl = WHITE, dot = GOLD }) {
  const pixel = 1 / size;
  const cover = (distance) => Math.min(1, Math.max(0, 0.5 - distance / pixel));
  const rows = Buffer.alloc(size * (size * 4 + 1));
  for (let row = 0; row < size; row++) {
    for (let column = 0; column < size; column++) {
      const x = (column + 0.5) / size - 0.5;
      const y = (row + 0.5) / size - 0.5;
      const sign = [
        cover(bowlDistance(x / scale, y / scale) * scale),
        cover(dotDistance(x / scale, y / scale) * scale),
      ];
      let color;
      let alpha;
      if (ground) {
        const edge = Math.hypot(
          Math.max(0, Math.abs(x) - 0.5 + corner),
          Math.max(0, Math.abs(y) - 0.5 + corner),
        );
        color = mix(mix(mix(BRAND, BRAND_DEEP, y + 0.5), bowl, sign[0]), dot, sign[1]);
        alpha = corner ? cover(edge - corner) : 1;
      } else {
        color = sign[1] > sign[0] ? dot : bowl;
        alpha = Math.max(...sign);
      }
      const at = row * (size * 4 + 1) + 1 + column * 4;
      rows.set([...color.map(Math.round), Math.round(alpha * 255)], at);
    }
  }
  return png(size, rows);
}

const CRC_TABLE = Int32Array.from({ length: 256 }, (_, n) => {
  let value = n;
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? (value >>> 1) ^ 0xedb88320 : value >>> 1;
  return value;
});

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  let crc = -1;
  for (const byte of body) crc = CRC_TABLE[(crc ^ byte) & 255] ^ (crc >>> 8);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeInt32BE(~crc, 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

function png(size, rows) {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  header.set([8, 6], 8);
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const folder = new URL('../assets/', import.meta.url);
mkdirSync(folder, { recursive: true });
const icons = {
  'icon.png': draw(1024, { scale: 0.86, ground: true }),
  // Launchers cut a shape out of this one: only its middle two thirds are sure to show.
  'icon-foreground.png': draw(1024, { scale: 0.58 }),
  'icon-monochrome.png': draw(1024, { scale: 0.58, dot: WHITE }),
  'splash.png': draw(512, { scale: 1.3, bowl: BRAND }),
  'splash-dark.png': draw(512, { scale: 1.3 }),
  'favicon.png': draw(64, { scale: 0.9, ground: true, corner: 0.22 }),
};
for (const [name, picture] of Object.entries(icons)) {
  writeFileSync(new URL(name, folder), picture);
  console.log(`assets/${name}: ${picture.length} bytes`);
}
