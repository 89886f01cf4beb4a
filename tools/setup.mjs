// What every command needs before it can work. Plain Node: no package is there yet on a fresh clone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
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
const CHROMIUM_NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
/** A Mac has its programs in no folder of `PATH`. */
const MAC_CHROMIUMS = ['Google Chrome', 'Chromium'].map(
  (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
);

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

/** Runs beside others, and keeps what it has to say. */
export function runAside(command, args, env = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: ROOT,
      stdio: ['ignore', 'pipe', 'pipe'],
      env: { ...process.env, ...QUIET_ENV, ...env },
    });
    let output = '';
    const hear = (text) => {
      output += text;
    };
    for (const stream of [child.stdout, child.stderr]) stream.setEncoding('utf8').on('data', hear);
    child.on('error', ({ message }) => hear(message));
    child.on('close', (status) => resolve({ status, output }));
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
  return MAC_CHROMIUMS.find((path) => existsSync(path)) ?? null;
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

export function endOnBundlerFailure({ status, output }, what) {
  if (status === 0) return;
  if (output.includes('ENOSPC')) giveUp(DISK_FULL);
  console.error(output.slice(-4000));
  giveUp(`${what}; the bundler says why above.`);
}

const APP_SOURCES = [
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

/** Bundles the app into `dist/NAME`, only when something in it changed since the last time. */
async function bundle(name, title, { args, env, finish }) {
  const folder = join(ROOT, 'dist', name);
  const stamp = `${folder}.stamp`;
  const settings = Object.entries(process.env).filter(([key]) => key.startsWith('EXPO_PUBLIC_'));
  const wanted = fingerprint(APP_SOURCES, settings.sort());
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return;
  console.log(`Building ${title}…`);
  // Beside the old one, which another run may be using.
  const [fresh, old] = ['new', 'old'].map((age) => `${folder}.${process.pid}.${age}`);
  process.once('exit', () => rmSync(fresh, { recursive: true, force: true }));
  const options = ['export', ...args, '--output-dir', fresh];
  const result = await runAside(bin('expo'), options, { ...env, CI: '1' });
  endOnBundlerFailure(result, `Failed to build ${title}`);
  finish?.(fresh);
  rmSync(stamp, { force: true });
  if (existsSync(folder)) renameSync(folder, old);
  renameSync(fresh, folder);
  rmSync(old, { recursive: true, force: true });
  writeFileSync(stamp, wanted);
}

export const PAGE_DIR = join(ROOT, 'dist', 'web');

/** The browser app as the sandbox serves it. */
export function buildPage() {
  return bundle('web', 'the browser app', {
    args: ['-p', 'web'],
    env: { EXPO_PUBLIC_SANDBOX: '1' },
  });
}

export const PHONE_BUNDLE = join(ROOT, 'dist', 'phone', 'app.js');

/** The phone's app as plain JavaScript, for the phone that runs in Node. */
export function buildPhone() {
  return bundle('phone', 'the phone’s app', {
    args: ['-p', 'android', '--no-bytecode', '--no-minify'],
    env: { EXPO_PUBLIC_SITE_ORIGIN: 'https://nuvel.example' },
    finish(folder) {
      const code = join(folder, '_expo', 'static', 'js', 'android');
      renameSync(join(code, readdirSync(code)[0]), join(folder, 'app.js'));
    },
  });
}
