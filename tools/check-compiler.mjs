// React Compiler leaves out what it can't compile and says nothing: that part of the app is then
// drawn anew each time. This runs it over the sources and lists what it left out, with the reason.
import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { transformSync } from '@babel/core';
import { ROOT } from './setup.mjs';

const require = createRequire(import.meta.url);
/** Hashes of the files that were found to be in order, so that only changed ones are compiled. */
const CLEAN_FILES = join(ROOT, 'node_modules', '.cache', 'nuvel', 'compiled.json');
const { version } = require('babel-plugin-react-compiler/package.json');

function readClean() {
  try {
    return new Set(JSON.parse(readFileSync(CLEAN_FILES, 'utf8')));
  } catch {
    return new Set();
  }
}

/** What the compiler left out of a file. A "use no memo" in the code is a decision, not a fault. */
function leftOut(file, code) {
  const found = [];
  const logEvent = (_path, { kind, fnLoc, detail, data }) => {
    if (kind === 'CompileSuccess' || kind === 'CompileSkip') return;
    const line = detail?.primaryLocation?.()?.start?.line ?? fnLoc?.start?.line ?? 1;
    found.push(`${file}:${line} ${detail?.reason ?? data ?? kind}`);
  };
  transformSync(code, {
    filename: join(ROOT, file),
    configFile: false,
    babelrc: false,
    code: false,
    parserOpts: { plugins: file.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: [
      [
        require.resolve('babel-plugin-react-compiler'),
        {
          noEmit: true,
          panicThreshold: 'none',
          environment: { validateNoImpureFunctionsInRender: true },
          logger: { logEvent },
        },
      ],
    ],
  });
  return found;
}

const known = readClean();
const clean = [];
const faults = [];
for (const name of readdirSync(join(ROOT, 'src'), { recursive: true })) {
  if (!/(?<!\.test)\.tsx?$/.test(name)) continue;
  const code = readFileSync(join(ROOT, 'src', name), 'utf8');
  const hash = createHash('sha256').update(`${version}\0${name}\0${code}`).digest('hex');
  const found = known.has(hash) ? [] : leftOut(`src/${name}`, code);
  if (found.length > 0) faults.push(...found);
  else clean.push(hash);
}
mkdirSync(dirname(CLEAN_FILES), { recursive: true });
writeFileSync(CLEAN_FILES, JSON.stringify(clean));

if (faults.length > 0) {
  console.error(`React Compiler left these out:\n  ${faults.join('\n  ')}`);
  process.exit(1);
}
