// Everything that proves the app: types, lint, unit tests, journeys. Ends with one line of figures.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bin, buildPage, ensureChromium, ensurePackages, run } from './setup.mjs';

ensurePackages();
const chromium = ensureChromium();
const reports = mkdtempSync(join(tmpdir(), 'nuvel-tests-'));
const total = { passed: 0, failed: 0 };

function count(passed, failed) {
  total.passed += passed;
  total.failed += failed;
}

/** Figures from a runner's own report; a runner that died without one counts as a failure. */
function countReport(name, status, read) {
  try {
    const [passed, failed] = read(JSON.parse(readFileSync(join(reports, name), 'utf8')));
    count(passed, status !== 0 && failed === 0 ? 1 : failed);
  } catch {
    count(0, 1);
  }
}

function step(title, command, args, env) {
  console.log(`\n— ${title}`);
  return run(command, args, { env }).status;
}

const types = step('types', bin('tsc'), ['--noEmit']);
count(types === 0 ? 1 : 0, types === 0 ? 0 : 1);
const lint = step('lint', bin('biome'), ['check', '--error-on-warnings', '.']);
count(lint === 0 ? 1 : 0, lint === 0 ? 0 : 1);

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

rmSync(reports, { recursive: true, force: true });
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed ? 1 : 0);
