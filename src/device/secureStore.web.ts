import { isSandboxBuild } from './sandboxBuild';

const SECRET_KEY_START = 'nuvel-secret.';
/** What one window has stored reaches the others a moment after its turn. */
const SPREAD_MS = 100;

// Page storage is readable by any script of the page: good enough for sample people only.
function keyOf(service: string): string {
  if (!isSandboxBuild) throw new Error('A browser has no secure store');
  return SECRET_KEY_START + service;
}

export const isStoreShared = true;

export function inTurn<T>(work: () => Promise<T>): Promise<T> {
  // Only safe addresses have it, not that of a laptop in the same network.
  if (!navigator.locks) return work();
  return navigator.locks.request(keyOf('turn'), async () => {
    await new Promise((done) => setTimeout(done, SPREAD_MS));
    return work();
  });
}

export async function getSecret(service: string): Promise<string | null> {
  return localStorage.getItem(keyOf(service));
}

export async function setSecret(service: string, value: string): Promise<void> {
  localStorage.setItem(keyOf(service), value);
}

export async function deleteSecret(service: string): Promise<void> {
  localStorage.removeItem(keyOf(service));
}
