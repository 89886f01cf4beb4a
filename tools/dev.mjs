// The same app with live reload: the bundler watches the sources, the sandbox passes its page on.
import { spawn } from 'node:child_process';
import { bin, ensurePackages, QUIET_ENV, ROOT } from './setup.mjs';

const port = Number(process.env.PORT || 8080);
const bundlerPort = port + 1;

ensurePackages();
const env = { ...process.env, ...QUIET_ENV, EXPO_PUBLIC_SANDBOX: '1', BROWSER: 'none' };
const processes = [
  spawn(bin('expo'), ['start', '--web', '--port', String(bundlerPort)], {
    cwd: ROOT,
    env,
    stdio: ['ignore', 'inherit', 'inherit'],
  }),
  spawn(bin('tsx'), ['watch', 'sandbox/main.ts'], {
    cwd: ROOT,
    env: { ...env, PORT: String(port), METRO: `http://localhost:${bundlerPort}` },
    stdio: ['ignore', 'inherit', 'inherit'],
  }),
];
const stop = () => {
  for (const child of processes) child.kill();
};
for (const child of processes) child.on('exit', stop);
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);
