import { useState } from 'react';
import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { useScreenTab } from '@/core/tabPlace';

/** This screen's entry in its tab's stack, by which it can be found below others later on. */
export function useStackPlace(): PushedScreen {
  const tab = useScreenTab();
  // Drawn screens lie on top.
  const [place] = useState(() => useNavStore.getState().stacks[tab].at(-1)!);
  return place;
}
