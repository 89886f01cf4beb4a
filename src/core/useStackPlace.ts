import { useContext } from 'react';
import type { PushedScreen } from '@/core/pushedScreens';
import { StackEntryContext } from '@/core/tabPlace';

/** This screen's entry in its tab's stack, by which it can be found below others later on. */
export function useStackPlace(): PushedScreen {
  return useContext(StackEntryContext)!;
}
