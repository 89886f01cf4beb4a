export async function getPushPermissionState(): Promise<'on' | 'off' | 'unavailable'> {
  return 'unavailable';
}
export async function registerForPush(): Promise<void> {}
export async function unregisterFromPush(): Promise<string | null> {
  return null;
}
