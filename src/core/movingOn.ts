import { openedWindows } from '@/device/openedWindows';
import { useNavStore } from './navigation';
import { sessionNumber } from './personalMemory';

/**
 * For what opens something after a wait: answers then whether the person has gone elsewhere, or has
 * opened a sheet, since the watch began. What comes too late must not cover that.
 */
export function watchForMovingOn(): () => boolean {
  const seen = whereabouts();
  return () => whereabouts().some((one, index) => one !== seen[index]);
}

function whereabouts(): unknown[] {
  const { activeTab, stacks } = useNavStore.getState();
  return [sessionNumber(), activeTab, stacks[activeTab], openedWindows()];
}
