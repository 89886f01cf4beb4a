// Imports go one way: each room of src takes from those before it. Writes the linter's rules from this
// list into biome.json; with --check it only tells whether they are up to date.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { giveUp, ROOT } from './setup.mjs';

/** After them comes the rest of the shell, with the table of screens. */
const ROOMS = [
  'device',
  'core',
  'ui',
  'shell/state',
  'signin',
  'files', // what goes along with messages and forms
  'checkout', // from the order sheet to what became of the payment
  'discover', // services and sellers, as buyers find them
  'chat',
  'order-actions', // the forms that act on an order; contracts share some
  'orders',
  'listing', // writing a service
  'workspace', // a seller's own services, portfolio and reviews
  'jobs', // projects, and the proposals for them
  'contracts', // the work on a project, paid in milestones
  'money', // earnings, withdrawals, receipts
  'notifications',
  'support',
  'account',
  'home',
];
const STATE = ROOMS.indexOf('shell/state');
const CONFIG = join(ROOT, 'biome.json');
const RULE = 'noRestrictedImports';

const known = new Set(ROOMS.map((room) => room.split('/')[0]));
const folders = readdirSync(join(ROOT, 'src'), { withFileTypes: true }).filter((one) =>
  one.isDirectory(),
);
const unknown = folders.find(({ name }) => !known.has(name));
if (unknown) giveUp(`src/${unknown.name} has no place yet in the list of tools/import-order.mjs.`);

function rule(room, place) {
  const later = ROOMS.slice(place + 1).filter((one) => one !== 'shell/state');
  const group = [`@/{${['shell', ...later].join(',')}}/**`];
  if (place === STATE) group.push('../*');
  if (place > STATE) group.push('!@/shell/state/*');
  const message = 'Imports go one way: see tools/import-order.mjs';
  const options = { patterns: [{ message, group }] };
  const style = { [RULE]: { level: 'error', options } };
  return `    ${JSON.stringify({ includes: [`src/${room}/**`], linter: { rules: { style } } })}`;
}

const written = readFileSync(CONFIG, 'utf8');
const lines = written.split('\n');
const others = lines.filter((line) => !line.includes(RULE));
const place = lines.findIndex((line) => line.includes(RULE));
others.splice(place, 0, ROOMS.map(rule).join(',\n'));
const wanted = others.join('\n');

if (wanted === written) process.exit();
if (process.argv.includes('--check')) {
  giveUp('The import rules are out of date: run node tools/import-order.mjs.');
}
writeFileSync(CONFIG, wanted);
