import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { ROOT } from '../setup.mjs';
import { median, openApp, openContext, REST_MS } from './phone.mjs';

const STARTS = 5;

export function bundleSizes({ pageDir, report }) {
  const files = (folder) =>
    existsSync(folder)
      ? readdirSync(folder, { recursive: true }).map((name) => join(folder, String(name)))
      : [];
  const size = (path) => statSync(path).size;
  const megabytes = (bytes) => `${(bytes / 1e6).toFixed(2)} MB`;
  const [code] = files(join(pageDir, '_expo'))
    .filter((path) => path.endsWith('.js'))
    .sort((a, b) => size(b) - size(a));
  const packed = gzipSync(readFileSync(code)).length;
  report('browser code, plain and packed', `${megabytes(size(code))}, ${megabytes(packed)}`);
  const bytecode = files(join(ROOT, 'dist', 'android')).find((path) => path.endsWith('.hbc'));
  report('phone code', bytecode ? megabytes(size(bytecode)) : 'npm run bundle:android builds it');
}

export async function starts(bench) {
  await startsOf(bench, 'guest');
  await startsOf(bench, 'buyer', 'buyer@nuvel.test');
}

/** The first start has nothing saved; the later ones find what the one before has left. */
async function startsOf(bench, who, as) {
  const found = [];
  const context = await openContext(bench, as);
  for (let i = 0; i <= STARTS; i++) {
    const { page } = await openApp(context, bench.sandbox);
    const home = await page.evaluate(() => window.bench.home);
    await page.waitForTimeout(REST_MS);
    const firstFrame = await page.evaluate(
      () => performance.getEntriesByName('first-contentful-paint')[0].startTime,
    );
    found.push({ ...home, firstFrame });
    await page.close();
  }
  await context.close();
  const [first, ...later] = found;
  const line = (of) =>
    `${Math.round(median(of.map((s) => s.firstFrame)))} ms, ` +
    `${Math.round(median(of.map((s) => s.at)))} ms, ` +
    `${median(of.map((s) => s.modules))} modules, ${median(of.map((s) => s.calls))} calls`;
  bench.report(`${who}, first start: first frame, home`, line([first]));
  bench.report(`${who}, later starts`, line(later));
}
