// Everything that proves the app: types, lint, the compiler, Kotlin, unit tests, journeys; with
// --phone also the phone's bundle and the generated Android project. Ends with a line of figures.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bin, buildPage, ensureChromium, ensurePackages, run } from './setup.mjs';

ensurePackages();
const chromium = ensureChromium();
const reports = mkdtempSync(join(tmpdir(), 'nuvel-tests-'));
process.on('exit', () => rmSync(reports, { recursive: true, force: true }));
const total = { passed: 0, failed: 0 };

function step(title, command, args, env) {
  console.log(`\n— ${title}`);
  return run(command, args, { env }).status;
}

/** A step that passes or fails as a whole. */
function check(title, command, args) {
  total[step(title, command, args) === 0 ? 'passed' : 'failed'] += 1;
}

/** Figures from a runner's own report; a runner that died without one counts as a failure. */
function countReport(name, status, read) {
  try {
    const [passed, failed] = read(JSON.parse(readFileSync(join(reports, name), 'utf8')));
    total.passed += passed;
    total.failed += status !== 0 && failed === 0 ? 1 : failed;
  } catch {
    total.failed += 1;
  }
}

check('types', bin('tsc'), ['--noEmit']);
check('import order', process.execPath, ['tools/import-order.mjs', '--check']);
check('lint', bin('biome'), ['check', '--error-on-warnings', '.']);
check('compiler', process.execPath, ['tools/check-compiler.mjs']);
check('Kotlin', process.execPath, ['tools/check-kotlin.mjs']);

const unit = step('unit tests', bin('jest'), [
  '--ci',
  '--silent',
  '--json',
  `--outputFile=${join(reports, 'unit.json')}`,
]);
countReport('unit.json', unit, (report) => [
  report.numPassedTests,
  report.numFailedTests + report.numRuntimeErrorTestSuites,
]);

buildPage();
const journeys = step('journeys', bin('playwright'), ['test'], {
  CHROMIUM_PATH: chromium,
  PLAYWRIGHT_JSON_OUTPUT_FILE: join(reports, 'journeys.json'),
});
countReport('journeys.json', journeys, ({ stats }) => [
  stats.expected + stats.flaky,
  stats.unexpected,
]);

if (process.argv.includes('--phone')) {
  check('the phone’s bundle', process.execPath, ['tools/bundle-android.mjs']);
  check('the Android project', process.execPath, ['tools/generate-android.mjs']);
}

console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed ? 1 : 0);
