import { createRequire } from 'node:module';
import { buildPhone } from '../setup.mjs';

const ORDERS = 500;
/** Longer than any pause between the waves of a start. */
const QUIET_MS = 4000;
const MOST_MS = 30_000;
const ROWS = {
  keyStoreReads: 'reads of the key store',
  storageReads: 'reads of the storage',
  serverCalls: 'calls to the server',
};

/**
 * What a buyer's start, and a return to the home page, ask of the phone and of the server: counts and
 * sizes, which are the same on every machine.
 */
export async function asked({ sandbox, report }) {
  await buildPhone();
  const { register } = await import('tsx/cjs/api');
  register();
  const { openApp } = createRequire(import.meta.url)('../../phone/app.ts');
  const quiet = (phone) => phone.settle(QUIET_MS, MOST_MS);
  await sandbox.set('bulk/orders', { count: ORDERS });

  const first = await openApp({ server: sandbox.url, as: 'buyer@nuvel.test' });
  await quiet(first);
  first.stop();
  const phone = await openApp({ server: sandbox.url, storage: first.storage });
  await quiet(phone);
  const start = phone.asked();

  await phone.open('home', { kind: 'notifications' });
  await quiet(phone);
  const left = phone.now();
  let bytes = 0;
  phone.answerListeners.add((answer) => {
    bytes += answer.bytes.length;
  });
  await phone.back();
  await quiet(phone);
  const back = phone.asked(left);
  phone.stop();
  for (const [name, label] of Object.entries(ROWS)) {
    report(`${label}: start, return to home`, `${start[name]}, ${back[name]}`);
  }
  report(`return to home, buyer with ${ORDERS} orders`, `${(bytes / 1000).toFixed(1)} KB`);
}
