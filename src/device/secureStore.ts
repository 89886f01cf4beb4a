import * as SecureStore from 'expo-secure-store';

const ENTRY: SecureStore.SecureStoreOptions = {
  keychainService: 'nuvel',
  keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
};

export function getSecret(service: string): Promise<string | null> {
  return SecureStore.getItemAsync(service, ENTRY);
}

export function setSecret(service: string, value: string): Promise<void> {
  return SecureStore.setItemAsync(service, value, ENTRY);
}

export function deleteSecret(service: string): Promise<void> {
  return SecureStore.deleteItemAsync(service, ENTRY);
}
