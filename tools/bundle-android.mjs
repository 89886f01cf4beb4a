// Makes the phone's bytecode bundle, as a release build carries it, and prints its size.
import { existsSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { bin, endOnBundlerFailure, ensurePackages, giveUp, ROOT, runAside } from './setup.mjs';

const FOLDER = join(ROOT, 'dist', 'android');
const SAMPLE_SITE = 'https://nuvel.example';
/** The first bytes of every file of Hermes bytecode. */
const BYTECODE_MARK = 'c61fbc03c103191f';
/** Stands before the id by which crash reports find their source map. */
const DEBUG_ID_MARK = 'sentry-dbid-';

ensurePackages();
rmSync(FOLDER, { recursive: true, force: true });
const result = await runAside(bin('expo'), ['export', '-p', 'android', '--output-dir', FOLDER], {
  CI: '1',
  // Only a bundle for people needs the real site.
  EXPO_PUBLIC_SITE_ORIGIN: process.env.EXPO_PUBLIC_SITE_ORIGIN || SAMPLE_SITE,
});
endOnBundlerFailure(result, 'The phone’s bundle could not be made');

const code = join(FOLDER, '_expo', 'static', 'js', 'android');
const bundle = existsSync(code) && readdirSync(code).find((name) => name.endsWith('.hbc'));
if (!bundle) giveUp('The bundler made no bytecode.');
const path = join(code, bundle);
const bytes = readFileSync(path);
if (bytes.subarray(0, 8).toString('hex') !== BYTECODE_MARK) {
  giveUp('The bundle is no bytecode: the compiler did not run.');
}
if (!bytes.includes(DEBUG_ID_MARK))
  giveUp('The bundle has no id: crash reports could not be read.');
console.log(`Bundle for phones: ${(statSync(path).size / 1e6).toFixed(2)} MB of bytecode`);
