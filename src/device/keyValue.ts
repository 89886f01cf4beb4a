import AsyncStorage from '@react-native-async-storage/async-storage';

export function getItem(key: string): Promise<string | null> {
  return AsyncStorage.getItem(key);
}

export function setItem(key: string, value: string): Promise<void> {
  return AsyncStorage.setItem(key, value);
}

export function removeItem(key: string): Promise<void> {
  return AsyncStorage.removeItem(key);
}

export async function getItems(keys: readonly string[]): Promise<Record<string, string | null>> {
  return Object.fromEntries(await AsyncStorage.multiGet(keys));
}

export function setItems(record: Record<string, string>): Promise<void> {
  return AsyncStorage.multiSet(Object.entries(record));
}

export function removeItems(keys: readonly string[]): Promise<void> {
  return AsyncStorage.multiRemove(keys);
}

export async function allKeys(): Promise<string[]> {
  return [...(await AsyncStorage.getAllKeys())];
}
