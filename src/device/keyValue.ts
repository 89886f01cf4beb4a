import type { AsyncStorageStatic } from '@react-native-async-storage/async-storage';

/** Loaded at first use: it throws where the phone's side of it is missing. */
function storage(): AsyncStorageStatic {
  const library =
    require('@react-native-async-storage/async-storage') as typeof import('@react-native-async-storage/async-storage');
  return library.default;
}

export async function getItem(key: string): Promise<string | null> {
  // `multiGet` gathers the reads of one moment; `getItem` sends each by itself.
  const [entry] = await storage().multiGet([key]);
  return entry?.[1] ?? null;
}

export async function setItem(key: string, value: string): Promise<void> {
  await storage().setItem(key, value);
}

export async function removeItem(key: string): Promise<void> {
  await storage().removeItem(key);
}

export async function getItems(keys: readonly string[]): Promise<Record<string, string | null>> {
  return Object.fromEntries(await storage().multiGet(keys));
}

export async function removeItems(keys: readonly string[]): Promise<void> {
  await storage().multiRemove(keys);
}

export async function allKeys(): Promise<string[]> {
  return [...(await storage().getAllKeys())];
}
