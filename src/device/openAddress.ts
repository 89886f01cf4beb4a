import { Linking } from 'react-native';
import { openOnce } from './openOnce';

/** Hands an address to whatever app takes it; rejects when none did. */
export function openAddress(url: string): Promise<void> {
  return openOnce(url, async () => {
    await Linking.openURL(url);
  });
}

/** Opens an address that is still being asked for; to be called in the press itself. */
export async function openWhenKnown(address: Promise<string>): Promise<void> {
  await openAddress(await address);
}

export function openAppSettings(): Promise<void> {
  return Linking.openSettings();
}
