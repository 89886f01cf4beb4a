import { reloadAppAsync } from 'expo';
import { reloadCode } from './codeUpdates';

/**
 * Starts the app's code anew; rejects when that can't be started. The update client goes first,
 * as it knows the newest code; when it fails, `onFallback` hears why and the toolkit restarts.
 */
export async function restartApp(onFallback?: (error: unknown) => void): Promise<void> {
  try {
    await reloadCode();
  } catch (error) {
    onFallback?.(error);
    await reloadAppAsync('restart');
  }
}
