// Opens the whole marketplace in the browser: page, API and live frames from one local server.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { bin, buildPage, ensurePackages, giveUp, PAGE_DIR, QUIET_ENV, ROOT } from './setup.mjs';

const port = Number(process.env.PORT || 8080);

function portIsFree() {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, '127.0.0.1', () => probe.close(() => resolve(true)));
  });
}

async function showPeople() {
  const people = await fetch(`http://localhost:${port}/sandbox/people`).then((r) => r.json());
  console.log(
    `\nNuvel is open at http://localhost:${port}\n\nSample people (password Baghdad-2027):`,
  );
  for (const person of people) {
    const code = person.two_step_code ? `, two-step code now ${person.two_step_code}` : '';
    console.log(`  ${person.email.padEnd(26)} ${person.about ?? ''}${code}`);
  }
  console.log('\nCtrl+C ends it.');
}

ensurePackages();
if (!Number.isInteger(port) || port < 1 || port > 65535) giveUp('PORT must be a port number.');
if (!(await portIsFree())) {
  giveUp(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`);
}
buildPage();

const server = spawn(bin('tsx'), ['sandbox/main.ts'], {
  cwd: ROOT,
  env: { ...process.env, ...QUIET_ENV, PORT: String(port), PAGE_DIR },
  stdio: ['ignore', 'pipe', 'inherit'],
});
server.stdout.on('data', (text) => {
  if (String(text).includes('Sandbox ready')) {
    showPeople().catch((error) => giveUp(`The sandbox gave no answer: ${error.message}`));
  }
});
server.on('exit', (code) => process.exit(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal));
