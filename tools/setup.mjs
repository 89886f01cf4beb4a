// What every command needs before it can work. Plain Node: no package is there yet on a fresh clone.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  rmSync,
  statfsSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { createServer } from 'node:net';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { isDeepStrictEqual } from 'node:util';

export const ROOT = fileURLToPath(new URL('..', import.meta.url));
const PARENT_CHECK_MS = 500;
const LEAST_NODE = [20, 19, 4];
const CHROMIUM_NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Settings that keep the tools from reaching outside. */
export const QUIET_ENV = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1' };

/** What the installed packages take, with some room for npm to work in. */
const PACKAGES_MB = 1300;
const DISK_FULL = 'The disk is full: make some room and try again.';

/** Ends the command with one clear line. */
export function giveUp(line) {
  console.error(line);
  process.exit(1);
}

// Whatever else goes wrong in one of the tools is told in a line, too.
process.on('uncaughtException', (error) =>
  giveUp(error.code === 'ENOSPC' ? DISK_FULL : `${error.name}: ${error.message}`),
);

export function run(command, args, { env = {}, ...options } = {}) {
  return spawnSync(command, args, {
    cwd: ROOT,
    stdio: 'inherit',
    ...options,
    env: { ...process.env, ...QUIET_ENV, ...env },
  });
}

/** Calls `stop` when the command is told to end, also by the end of the npm that runs it. */
export function onStop(stop) {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, stop);
  // npm passes a signal on to its shell alone, and the shell to nobody.
  const shell = process.ppid;
  if (process.env.npm_lifecycle_event) {
    setInterval(() => process.ppid !== shell && stop(), PARENT_CHECK_MS).unref();
  }
}

/** A tool of an installed package, started without npx. */
export function bin(name) {
  return join(ROOT, 'node_modules', '.bin', name);
}

const version = process.versions.node.split('.').map(Number);
const differs = LEAST_NODE.findIndex((part, i) => version[i] !== part);
if (differs >= 0 && version[differs] < LEAST_NODE[differs]) {
  giveUp(`Node ${LEAST_NODE.join('.')} or later is needed; this is ${process.versions.node}.`);
}

/** The port to serve on; ends the command when it can't be had. */
export async function freePort(port = Number(process.env.PORT || 8080)) {
  if (!Number.isInteger(port) || port < 1 || port > 65535) giveUp('PORT must be a port number.');
  const problem = await new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', ({ code }) => resolve(code));
    probe.listen(port, '127.0.0.1', () => probe.close(() => resolve(null)));
  });
  if (problem === 'EACCES') giveUp(`Port ${port} needs more rights. Choose one above 1024: PORT=…`);
  if (problem) giveUp(`Port ${port} is taken. Choose another one: PORT=${port + 10}`);
  return port;
}

function fingerprint(paths, settings) {
  const hash = createHash('sha256').update(JSON.stringify(settings));
  const add = (path) => {
    if (!existsSync(path) || /\.test\.tsx?$/.test(path)) return;
    if (statSync(path).isDirectory()) {
      for (const name of readdirSync(path).sort()) add(join(path, name));
      return;
    }
    hash.update(path.slice(ROOT.length)).update('\0').update(readFileSync(path));
  };
  for (const path of paths) add(join(ROOT, path));
  return hash.digest('hex');
}

/** Whether node_modules holds what the lock file names, whoever has installed it. */
function packagesAreThere() {
  const read = (...path) => JSON.parse(readFileSync(join(ROOT, ...path), 'utf8'));
  try {
    const { dependencies, devDependencies } = read('package.json');
    const { packages: locked } = read('package-lock.json');
    const { packages: installed } = read('node_modules', '.package-lock.json');
    const { '': app, ...wanted } = locked;
    return (
      isDeepStrictEqual([app.dependencies, app.devDependencies], [dependencies, devDependencies]) &&
      // The optional ones belong to other systems.
      Object.entries(wanted).every(
        ([path, { version, optional }]) => optional || installed[path]?.version === version,
      )
    );
  } catch {
    return false;
  }
}

export function ensurePackages() {
  if (packagesAreThere()) return;
  // On a full disk npm goes on for many minutes before it says so.
  const { bavail, bsize } = statfsSync(ROOT);
  const isThere = existsSync(join(ROOT, 'node_modules', '.package-lock.json'));
  if (!isThere && bavail * bsize < PACKAGES_MB * 1e6) {
    giveUp(`The disk is too full: the packages take ${PACKAGES_MB} MB.`);
  }
  console.log('Installing packages (once, about a minute)…');
  const result = run('npm', ['ci', '--loglevel=error'], {
    stdio: ['ignore', 'ignore', 'pipe'],
    encoding: 'utf8',
  });
  if (result.status !== 0) {
    const output = result.stderr ?? '';
    if (output.includes('ENOSPC')) giveUp(DISK_FULL);
    if (/EAI_AGAIN|ENOTFOUND|ECONNREFUSED|ECONNRESET|ETIMEDOUT/.test(output)) {
      giveUp('Packages could not be installed: npm reaches no package registry from here.');
    }
    const reason = /npm error (?!code )(.+)/.exec(output)?.[1] ?? result.error?.message ?? '';
    giveUp(`Packages could not be installed. ${reason}`.trim());
  }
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

export function endOnBundlerFailure({ status, stdout, stderr, error }, what) {
  if (status === 0) return;
  const output = `${stdout ?? ''}${stderr ?? ''}${error?.message ?? ''}`;
  if (output.includes('ENOSPC')) giveUp(DISK_FULL);
  console.error(output.slice(-4000));
  giveUp(`${what}; the bundler says why above.`);
}

const PAGE_SOURCES = [
  'index.ts',
  'index.web.ts',
  'src',
  'public',
  'assets',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package.json',
  'package-lock.json',
];
export const PAGE_DIR = join(ROOT, 'dist', 'web');
const PAGE_STAMP = join(ROOT, 'dist', 'web.stamp');

/** The browser app as the sandbox serves it; built only when something in it changed. */
export function buildPage() {
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
  const wanted = fingerprint(PAGE_SOURCES, settings.sort());
  if (existsSync(PAGE_STAMP) && readFileSync(PAGE_STAMP, 'utf8') === wanted) return;
  rmSync(PAGE_STAMP, { force: true });
  console.log('Building the browser app…');
  const result = run(bin('expo'), ['export', '-p', 'web', '--output-dir', PAGE_DIR], {
    stdio: ['ignore', 'pipe', 'pipe'],
    encoding: 'utf8',
    env: { EXPO_PUBLIC_SANDBOX: '1', CI: '1' },
  });
  endOnBundlerFailure(result, 'The browser app could not be built');
  writeFileSync(PAGE_STAMP, wanted);
}
