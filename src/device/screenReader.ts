import { AccessibilityInfo } from 'react-native';
import { create } from 'zustand';

const useReader = create(() => ({ isOn: false }));
const note = (isOn: boolean) => useReader.setState({ isOn });
AccessibilityInfo.addEventListener('screenReaderChanged', note);
void AccessibilityInfo.isScreenReaderEnabled().then(note);

/** Whether the phone reads its screen aloud. */
export const useScreenReader = (): boolean => useReader((state) => state.isOn);

/** Who listens has to get there swipe by swipe. */
const LEAST_HEARD_MS = 30_000;

/** How long something that goes by itself has to stay for this person. */
export async function timeToReach(ms: number): Promise<number> {
  const isHeard = await AccessibilityInfo.isScreenReaderEnabled();
  return AccessibilityInfo.getRecommendedTimeoutMillis(isHeard ? Math.max(ms, LEAST_HEARD_MS) : ms);
}
