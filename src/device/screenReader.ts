import { AccessibilityInfo } from 'react-native';
import { create } from 'zustand';

const useReader = create(() => ({ isOn: false }));
const note = (isOn: boolean) => useReader.setState({ isOn });
AccessibilityInfo.addEventListener('screenReaderChanged', note);
void AccessibilityInfo.isScreenReaderEnabled().then(note);

/** Whether the phone reads its screen aloud. */
export const useScreenReader = (): boolean => useReader((state) => state.isOn);
