// Everything that proves the app: types, lint, the compiler, Kotlin, unit tests, and the journeys, in a
// browser and on the phone; with --phone also the bytecode and the generated Android project. Ends
// with a line of figures.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  bin,
  buildPage,
  buildPhone,
  ensureChromium,
  ensurePackages,
  run,
  runAside,
} from './setup.mjs';

ensurePackages();
ensureChromium();
const reports = mkdtempSync(join(tmpdir(), 'nuvel-tests-'));
process.on('exit', () => rmSync(reports, { recursive: true, force: true }));
const total = { passed: 0, failed: 0 };

/** Tells what it has found once it is done. */
async function step(title, command, args) {
  const began = Date.now();
  const { status, output } = await runAside(command, args);
  const seconds = Math.round((Date.now() - began) / 1000);
  console.log(`— ${title}: ${status === 0 ? 'passed' : 'failed'} (${seconds} s)`);
  if (status !== 0) console.log(output.trim());
  return status;
}

/** A step that passes or fails as a whole. */
async function check(title, command, args) {
  total[(await step(title, command, args)) === 0 ? 'passed' : 'failed'] += 1;
}

const tool = (name, ...args) => [process.execPath, [`tools/${name}.mjs`, ...args]];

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

async function unitTests() {
  const report = `--outputFile=${join(reports, 'unit.json')}`;
  const status = await step('unit tests', bin('jest'), ['--ci', '--silent', '--json', report]);
  countReport(
    'unit.json',
    status,
    ({ numPassedTests, numFailedTests, numRuntimeErrorTestSuites }) => [
      numPassedTests,
      numFailedTests + numRuntimeErrorTestSuites,
    ],
  );
}

async function phoneBundle() {
  await buildPhone();
  if (withPhone) await check('bytecode', ...tool('check-bytecode'));
}

// Side by side, as hardly one of them keeps more than a core busy; the journeys need all of them.
const withPhone = process.argv.includes('--phone');
await Promise.all([
  buildPage(),
  phoneBundle(),
  unitTests(),
  check('types', bin('tsc'), ['--noEmit']),
  check('import order', ...tool('import-order', '--check')),
  check('lint', bin('biome'), ['check', '--error-on-warnings', '.']),
  check('compiler', ...tool('check-compiler')),
  check('Kotlin', ...tool('check-kotlin')),
  withPhone && check('the Android project', ...tool('generate-android')),
]);

console.log('— journeys');
const env = { PLAYWRIGHT_JSON_OUTPUT_FILE: join(reports, 'journeys.json') };
const { status } = run(bin('playwright'), ['test'], { env });
countReport('journeys.json', status, ({ stats }) => [
  stats.expected + stats.flaky,
  stats.unexpected,
]);

console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed ? 1 : 0);
