// The same app with live reload: the bundler watches the sources, the sandbox passes its page on.
import { spawn } from 'node:child_process';
import { bin, ensurePackages, freePort, onStop, QUIET_ENV, ROOT } from './setup.mjs';

const port = await freePort();
const bundlerPort = await freePort(port + 1);
ensurePackages();
console.log(
  `Nuvel with live reload: http://localhost:${port} (the bundler behind it is on ${bundlerPort})`,
);

const env = { ...process.env, ...QUIET_ENV, EXPO_PUBLIC_SANDBOX: '1', BROWSER: 'none' };
const stdio = ['ignore', 'inherit', 'inherit'];
const processes = [
  spawn(bin('expo'), ['start', '--web', '--localhost', '--port', String(bundlerPort)], {
    cwd: ROOT,
    env,
    stdio,
  }),
  spawn(bin('tsx'), ['watch', '--clear-screen=false', 'sandbox/main.ts'], {
    cwd: ROOT,
    env: { ...env, PORT: String(port), METRO: `http://localhost:${bundlerPort}` },
    stdio,
  }),
];
const stop = () => {
  for (const child of processes) child.kill();
};
for (const child of processes) {
  child.on('exit', (code) => {
    process.exitCode ||= code ?? 0;
    stop();
  });
}
onStop(stop);
