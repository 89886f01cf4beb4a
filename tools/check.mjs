// A quick look between two edits: types, lint, the compiler, and the unit tests of what changed since
// the last commit, or all of them where nothing did.
import { bin, ensurePackages, run, runAside } from './setup.mjs';

ensurePackages();
const { stdout: edits } = run('git', ['status', '--porcelain'], { stdio: 'pipe' });
const [tests, ...which] = edits?.length
  ? ['tests of what changed', '--onlyChanged']
  : ['unit tests'];
const steps = [
  ['types', bin('tsc'), ['--noEmit']],
  ['import order', process.execPath, ['tools/import-order.mjs', '--check']],
  ['lint', bin('biome'), ['check', '--error-on-warnings', '.']],
  ['compiler', process.execPath, ['tools/check-compiler.mjs']],
  [tests, bin('jest'), [...which, '--silent', '--reporters=summary']],
];

/** All at once, and each tells at its end how it went. */
async function passes([name, command, args]) {
  const { status, output } = await runAside(command, args);
  console.log(`— ${name}: ${status === 0 ? 'passed' : 'failed'}`);
  if (status !== 0) console.log(`${output.trim()}\n`);
  return status === 0;
}

const results = await Promise.all(steps.map(passes));
const failed = steps.filter((_, i) => !results[i]).map(([name]) => name);
console.log(failed.length ? `Failed: ${failed.join(', ')}` : 'All good.');
process.exit(failed.length ? 1 : 0);
