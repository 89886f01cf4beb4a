import { requireOptionalNativeModule } from 'expo';

function library() {
  return require('expo-store-review') as typeof import('expo-store-review');
}

/** Whether the store's own review prompt can be asked for. */
export async function storeReviewAvailable(): Promise<boolean> {
  if (!requireOptionalNativeModule('ExpoStoreReview')) return false;
  return library().isAvailableAsync();
}

/** True when the store's prompt ran; the store never tells whether it showed anything. */
export async function requestStoreReview(): Promise<boolean> {
  if (!(await storeReviewAvailable())) return false;
  await library().requestReview();
  return true;
}
