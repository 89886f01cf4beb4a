import { useNavStore } from './navigation';

/** Shows a screen of the profile tab. */
export function openOnProfile(kind: string): void {
  const { setActiveTab, pushScreen } = useNavStore.getState();
  setActiveTab('profile');
  pushScreen('profile', { kind });
}
