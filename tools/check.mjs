// A quick look between two edits: types, lint, the compiler, and the unit tests of what changed.
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { bin, ensurePackages, ROOT } from './setup.mjs';

ensurePackages();
const changed = existsSync(join(ROOT, '.git')) ? ['--onlyChanged'] : [];
const steps = [
  ['types', bin('tsc'), ['--noEmit']],
  ['import order', process.execPath, ['tools/import-order.mjs', '--check']],
  ['lint', bin('biome'), ['check', '--error-on-warnings', '.']],
  ['compiler', process.execPath, ['tools/check-compiler.mjs']],
  ['unit tests', bin('jest'), [...changed, '--passWithNoTests', '--silent', '--reporters=summary']],
];

/** All at once; only a step that fails has something to say. */
function passes([name, command, args]) {
  return new Promise((resolve) => {
    const child = spawn(command, args, { cwd: ROOT, stdio: ['ignore', 'pipe', 'pipe'] });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', (text) => {
        output += text;
      });
    }
    child.on('error', (error) => {
      output += error.message;
    });
    child.on('close', (code) => {
      if (code !== 0) console.error(`— ${name}\n${output.trim()}\n`);
      resolve(code === 0);
    });
  });
}

const results = await Promise.all(steps.map(passes));
const failed = steps.filter((_, i) => !results[i]).map(([name]) => name);
console.log(failed.length ? `Failed: ${failed.join(', ')}` : 'All good.');
process.exit(failed.length ? 1 : 0);
