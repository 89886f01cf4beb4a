// Draws the wordmarks into assets/: the sign beside the name, in each script and colour scheme.
import { readFileSync, writeFileSync } from 'node:fs';
import { chromium } from '@playwright/test';

const SIZE = { width: 654, height: 182 };
const SCHEMES = {
  '': { bowl: '#1d4ed8', name: '#111b4d' },
  '-dark': { bowl: '#6f9cff', name: '#ffffff' },
};
const NAMES = { '': 'Nuvel', '-ar': 'نوفيل' };
const GOLD = '#fbbf24';

const typeface = readFileSync(
  new URL(
    '../node_modules/@expo-google-fonts/readex-pro/700Bold/ReadexPro_700Bold.ttf',
    import.meta.url,
  ),
).toString('base64');

/** Runs in the browser. */
async function draw({ size, colors, name, gold, typeface }) {
  const face = new FontFace('Wordmark', `url(data:font/ttf;base64,${typeface})`);
  document.fonts.add(await face.load());
  const canvas = Object.assign(document.createElement('canvas'), size);
  const pen = canvas.getContext('2d');
  const arabic = /[\u0600-\u06ff]/.test(name);

  // The sign as on the app's icon, filling the height.
  const sign = { width: 0.73, height: 0.55 };
  const unit = (size.height - 20) / sign.height;
  const signWidth = sign.width * unit;
  const middleX = arabic ? size.width - signWidth / 2 : signWidth / 2;
  const at = (x, y) => [middleX + x * unit, size.height / 2 + y * unit];
  pen.lineWidth = 0.13 * unit;
  pen.lineCap = 'round';
  pen.strokeStyle = colors.bowl;
  pen.beginPath();
  pen.moveTo(...at(-0.3, -0.18));
  pen.lineTo(...at(-0.3, -0.09));
  pen.arc(...at(0, -0.09), 0.3 * unit, Math.PI, 0, true);
  pen.lineTo(...at(0.3, -0.18));
  pen.stroke();
  pen.fillStyle = gold;
  pen.beginPath();
  pen.arc(...at(0, -0.19), 0.085 * unit, 0, 2 * Math.PI);
  pen.fill();

  // The name fills what is left, to the last pixel, so that the picture aligns with its column.
  const room = { width: size.width - signWidth - 40, height: size.height };
  pen.direction = arabic ? 'rtl' : 'ltr';
  pen.textAlign = 'left';
  const measure = (points) => {
    pen.font = `${points}px Wordmark`;
    const ink = pen.measureText(name);
    return {
      start: ink.actualBoundingBoxLeft,
      width: ink.actualBoundingBoxLeft + ink.actualBoundingBoxRight,
      up: ink.actualBoundingBoxAscent,
      height: ink.actualBoundingBoxAscent + ink.actualBoundingBoxDescent,
    };
  };
  const sample = measure(100);
  const ink = measure(100 * Math.min(room.width / sample.width, room.height / sample.height));
  pen.fillStyle = colors.name;
  const left = arabic ? room.width - ink.width : size.width - room.width;
  pen.fillText(name, left + ink.start, (size.height - ink.height) / 2 + ink.up);
  return canvas.toDataURL('image/png').split(',')[1];
}

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
const page = await browser.newPage();
for (const [script, name] of Object.entries(NAMES)) {
  for (const [scheme, colors] of Object.entries(SCHEMES)) {
    const picture = await page.evaluate(draw, { size: SIZE, colors, name, gold: GOLD, typeface });
    writeFileSync(
      new URL(`../assets/logo-wordmark${script}${scheme}.png`, import.meta.url),
      Buffer.from(picture, 'base64'),
    );
  }
}
await browser.close();
