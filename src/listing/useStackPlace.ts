import { useState } from 'react';
import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { useScreenTab } from '@/core/tabPlace';

/**
 * This screen's entry in its tab's stack, by which it can be found below others later on. Only for
 * the screen itself: what it draws once something has loaded may come when another lies on top.
 */
export function useStackPlace(): PushedScreen {
  const tab = useScreenTab();
  // Screens are first drawn on top.
  const [place] = useState(() => useNavStore.getState().stacks[tab].at(-1)!);
  return place;
}
