// Types, lint and the unit tests of what changed since the last commit.
import { bin, ensurePackages, run } from './setup.mjs';

ensurePackages();
const steps = [
  ['types', bin('tsc'), ['--noEmit']],
  ['lint', bin('biome'), ['check', '--error-on-warnings', '.']],
  ['unit tests', bin('jest'), ['--onlyChanged', '--passWithNoTests', '--silent']],
];
const failed = steps.filter(([, command, args]) => run(command, args).status !== 0);
console.log(failed.length ? `Failed: ${failed.map(([name]) => name).join(', ')}` : 'All good.');
process.exit(failed.length ? 1 : 0);
