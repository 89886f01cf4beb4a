// Opens the whole marketplace in the browser: page, API and live frames from one local server.
import { spawn } from 'node:child_process';
import {
  buildPage,
  ensurePackages,
  freePort,
  giveUp,
  onStop,
  PAGE_DIR,
  QUIET_ENV,
  ROOT,
} from './setup.mjs';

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

const port = await freePort();
ensurePackages();
await buildPage();

const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts'], {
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
onStop(() => server.kill());
