import type { SecureStoreOptions } from 'expo-secure-store';

/** Loaded at first use: it throws where the phone's side of it is missing. */
function store() {
  const library = require('expo-secure-store') as typeof import('expo-secure-store');
  const entry: SecureStoreOptions = {
    keychainService: 'nuvel',
    keychainAccessible: library.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
  };
  return { ...library, entry };
}

/** The phone's app has its store to itself; the windows of a browser share one. */
export const isStoreShared = false;

/** What only one window may do at a time. */
export const inTurn = <T>(work: () => Promise<T>): Promise<T> => work();

export async function getSecret(service: string): Promise<string | null> {
  const { getItemAsync, entry } = store();
  return getItemAsync(service, entry);
}

export async function setSecret(service: string, value: string): Promise<void> {
  const { setItemAsync, entry } = store();
  await setItemAsync(service, value, entry);
}

export async function deleteSecret(service: string): Promise<void> {
  const { deleteItemAsync, entry } = store();
  await deleteItemAsync(service, entry);
}
