// `npm test`, then what only a phone needs: its bundle and the generated Android project.
import { ensurePackages, run } from './setup.mjs';

const FIGURES = /^(\d+) passed, (\d+) failed$/gm;

const tests = run('node', ['tools/test.mjs'], {
  stdio: ['ignore', 'pipe', 'inherit'],
  encoding: 'utf8',
  maxBuffer: 256 * 1024 * 1024,
});
// The line of figures comes once, at the very end.
console.log(tests.stdout.replace(FIGURES, '').trimEnd());
const figures = [...tests.stdout.matchAll(FIGURES)].at(-1);
let passed = Number(figures?.[1] ?? 0);
let failed = Number(figures?.[2] ?? 1);
if (tests.status !== 0 && failed === 0) failed = 1;

ensurePackages();
for (const [title, script] of [
  ['the phone’s bundle', 'tools/bundle-android.mjs'],
  ['the Android project', 'tools/generate-android.mjs'],
]) {
  console.log(`\n— ${title}`);
  if (run('node', [script]).status === 0) passed += 1;
  else failed += 1;
}
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
