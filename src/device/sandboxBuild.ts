import { Platform } from 'react-native';
import type { DistributionInfo } from './distribution';
import type { StoreUpdateInfo } from './storeUpdate';

/** True in the build that the local marketplace serves, never in one for phones or the public. */
export const isSandboxBuild: boolean =
  Platform.OS === 'web' && process.env.EXPO_PUBLIC_SANDBOX === '1';

/** Where the page keeps the states of a phone that a browser can't show by itself. */
export const DEVICE_SWITCH_KEY = 'nuvel-sandbox.device';

/** The states that can be set; an absent key means the ordinary case. */
export type DeviceSwitches = {
  /** The app restarts (`restart`): "refuse" rejects, "nothing" never ends the run. */
  restart?: 'refuse' | 'nothing';
  /** The share sheet can't open (`share`). */
  share?: 'fail';
  /** The phone's font size setting, 1 for normal (`fontScale`). */
  fontScale?: number;
  /** Room that the system's own bars take, in points (`insets`). */
  insets?: { top?: number; bottom?: number; left?: number; right?: number };
  /** The app that opens site addresses in a browser (`browserApp`). */
  browserApp?: 'works' | 'fails';
  /** Where the installation came from (`distribution`). */
  distribution?: DistributionInfo;
  /** No video player (`VideoView`). */
  noVideo?: boolean;
  /** The photo picker and the camera answer with an error, or don't start (`photos`). */
  photos?: 'permission' | 'other' | 'refuses';
  /** The document picker: not in this build, can't open, or can't copy a file (`documents`). */
  documentPicker?: 'missing' | 'fails' | 'no_copy';
  /** Android's API level; below 33 there is no notification permission to ask for (`push`). */
  androidApiLevel?: number;
  /** The push service gives no token, or never answers (`push`). */
  pushToken?: 'fails' | 'hangs';
  /** A store update, with what the store says of it (`storeUpdate`). */
  storeUpdate?: Partial<StoreUpdateInfo>;
  /** The store's review prompt can be asked for (`storeReview`). */
  storeReview?: boolean;
  /** An authenticator app takes the key of two-step sign-in (`openAddress`). */
  authenticatorApp?: boolean;
  /** The SuperQi wallet is on the phone (`walletApp`). */
  walletApp?: boolean;
  /** New code that must be taken is ready, or this start rolled new code back (`codeUpdates`). */
  codeUpdate?: 'forced' | 'rollback';
};

/** Read at each call, so that a test can change a state while the app runs. */
export function deviceSwitch(): DeviceSwitches {
  if (!isSandboxBuild || typeof localStorage === 'undefined') return {};
  try {
    const record: unknown = JSON.parse(localStorage.getItem(DEVICE_SWITCH_KEY) ?? '{}');
    return typeof record === 'object' && record !== null ? record : {};
  } catch {
    return {};
  }
}
