import { isSandboxBuild } from './sandboxBuild';

const SECRET_KEY_START = 'nuvel-secret.';

// Page storage is readable by any script of the page: good enough for sample people only.
function keyOf(service: string): string {
  if (!isSandboxBuild) throw new Error('A browser has no secure store');
  return SECRET_KEY_START + service;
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
