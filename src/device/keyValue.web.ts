// The app's own keys begin "nuvel."; what the page keeps for itself begins "nuvel-".
const PAGE_KEY_START = 'nuvel-';

export async function getItem(key: string): Promise<string | null> {
  return localStorage.getItem(key);
}

export async function setItem(key: string, value: string): Promise<void> {
  localStorage.setItem(key, value);
}

export async function removeItem(key: string): Promise<void> {
  localStorage.removeItem(key);
}

export async function getItems(keys: readonly string[]): Promise<Record<string, string | null>> {
  return Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key)]));
}

export async function removeItems(keys: readonly string[]): Promise<void> {
  for (const key of keys) localStorage.removeItem(key);
}

export async function allKeys(): Promise<string[]> {
  return Object.keys(localStorage).filter((key) => !key.startsWith(PAGE_KEY_START));
}
