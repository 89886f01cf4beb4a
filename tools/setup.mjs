// What every command needs before it can work. Plain Node: no package is there yet on a fresh clone.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = fileURLToPath(new URL('..', import.meta.url));
const LEAST_NODE = [20, 19, 4];
const INSTALLED_STAMP = join(ROOT, 'node_modules', '.nuvel-installed');
const CHROMIUM_NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Settings that keep the tools from reaching outside. */
export const QUIET_ENV = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' };

/** Ends the command with one clear line. */
export function giveUp(line) {
  console.error(line);
  process.exit(1);
}

export function run(command, args, { env = {}, ...options } = {}) {
  return spawnSync(command, args, {
    cwd: ROOT,
    stdio: 'inherit',
    ...options,
    env: { ...process.env, ...QUIET_ENV, ...env },
  });
}

/** A tool of an installed package, started without npx. */
export function bin(name) {
  return join(ROOT, 'node_modules', '.bin', name);
}

function checkNode() {
  const version = process.versions.node.split('.').map(Number);
  const first = LEAST_NODE.findIndex((part, i) => version[i] !== part);
  if (first >= 0 && version[first] < LEAST_NODE[first]) {
    giveUp(`Node ${LEAST_NODE.join('.')} or later is needed; this is ${process.versions.node}.`);
  }
}

function fingerprint(paths) {
  const hash = createHash('sha256');
  const add = (path) => {
    if (!existsSync(path)) return;
    if (statSync(path).isDirectory()) {
      for (const name of readdirSync(path).sort()) add(join(path, name));
      return;
    }
    hash.update(path.slice(ROOT.length)).update('\0').update(readFileSync(path));
  };
  for (const path of paths) add(join(ROOT, path));
  return hash.digest('hex');
}

export function ensurePackages() {
  checkNode();
  const wanted = fingerprint(['package.json', 'package-lock.json', '.npmrc']);
  if (existsSync(INSTALLED_STAMP) && readFileSync(INSTALLED_STAMP, 'utf8') === wanted) return;
  console.log('Installing packages (once, about a minute)…');
  const result = run('npm', ['ci', '--loglevel=error'], {
    stdio: ['ignore', 'ignore', 'pipe'],
    encoding: 'utf8',
  });
  if (result.status !== 0) {
    const output = result.stderr ?? '';
    if (output.includes('ENOSPC')) giveUp('The disk is full: packages could not be installed.');
    const reason = output.split('\n').find((line) => /npm error (?!code)/.test(line));
    giveUp(`Packages could not be installed. ${reason ?? result.error?.message ?? ''}`.trim());
  }
  writeFileSync(INSTALLED_STAMP, wanted);
}

function findChromium() {
  if (process.env.CHROMIUM_PATH) {
    if (existsSync(process.env.CHROMIUM_PATH)) return process.env.CHROMIUM_PATH;
    giveUp('CHROMIUM_PATH names a file that is not there.');
  }
  const folders = (process.env.PATH ?? '').split(delimiter);
  for (const name of CHROMIUM_NAMES) {
    const folder = folders.find((path) => existsSync(join(path, name)));
    if (folder) return join(folder, name);
  }
  return null;
}

/** The browser for the journeys; installed from the system's packages where that is allowed. */
export function ensureChromium() {
  const found = findChromium();
  if (found) return found;
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (mayInstall) {
    console.log('Installing Chromium from the system packages (once)…');
    const quiet = { stdio: 'ignore', env: { DEBIAN_FRONTEND: 'noninteractive' } };
    run('apt-get', ['update'], quiet);
    run('apt-get', ['install', '-y', '--no-install-recommends', 'chromium'], quiet);
  }
  return (
    findChromium() ??
    giveUp('The journeys need a browser: install Chromium, or name one in CHROMIUM_PATH.')
  );
}

const PAGE_SOURCES = [
  'index.ts',
  'src',
  'public',
  'assets',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
];
export const PAGE_DIR = join(ROOT, 'dist', 'web');
const PAGE_STAMP = join(ROOT, 'dist', 'web.stamp');

/** The browser app as the sandbox serves it; built only when something in it changed. */
export function buildPage() {
  const wanted = fingerprint(PAGE_SOURCES);
  if (existsSync(PAGE_STAMP) && readFileSync(PAGE_STAMP, 'utf8') === wanted) return;
  console.log('Building the browser app…');
  const result = run(bin('expo'), ['export', '-p', 'web', '--output-dir', PAGE_DIR], {
    stdio: ['ignore', 'pipe', 'pipe'],
    encoding: 'utf8',
    env: { EXPO_PUBLIC_SANDBOX: '1', CI: '1' },
  });
  if (result.status !== 0) {
    console.error(`${result.stdout ?? ''}${result.stderr ?? ''}`.slice(-4000));
    giveUp('The browser app could not be built; the bundler says why above.');
  }
  writeFileSync(PAGE_STAMP, wanted);
}
