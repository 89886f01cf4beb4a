import { TAB_IDS, type TabId, useNavStore } from './navigation';
import { type PushedScreen, screenIdentity } from './pushedScreens';
import { useScreenTab } from './tabPlace';

/** Opens a screen above the one that asks, on the tab that holds it. */
export function useOpenScreen(): (screen: PushedScreen) => void {
  const tab = useScreenTab();
  return (screen) => useNavStore.getState().pushScreen(tab, screen);
}

/** Brings a tab to the front and opens a screen there. */
export function openOn(tab: TabId, screen: PushedScreen): void {
  const { setActiveTab, pushScreen } = useNavStore.getState();
  setActiveTab(tab);
  pushScreen(tab, screen);
}

/** Goes back to a screen that is open already, whatever lies above it. False: it is nowhere. */
export function returnToScreen(screen: PushedScreen): boolean {
  const { activeTab, stacks, setActiveTab, popScreen } = useNavStore.getState();
  const wanted = screenIdentity(screen);
  const placeIn = (tab: TabId) =>
    stacks[tab].findLastIndex((open) => screenIdentity(open) === wanted);
  const tab = [activeTab, ...TAB_IDS].find((id) => placeIn(id) >= 0);
  if (!tab) return false;
  setActiveTab(tab);
  for (let above = stacks[tab].length - 1 - placeIn(tab); above > 0; above--) popScreen(tab);
  return true;
}

/** Shows a tab's own screen, whatever lay on it. */
export function openTab(tab: TabId): void {
  const { resetStack, setActiveTab } = useNavStore.getState();
  resetStack(tab);
  setActiveTab(tab);
}

export function openOrderDetail(id: string): void {
  openOn('orders', { kind: 'order_detail', id });
}

/** Shows a conversation where conversations live. */
export function openConversation(conversationId: string): void {
  openOn('inbox', { kind: 'thread', conversationId });
}

/** In place of a category: the whole catalogue, without the filters of an earlier search. */
export const ALL_SERVICES = '';

/**
 * Shows the browse list itself, whatever lay on its tab: as it was left, narrowed to a category, or
 * with everything in it.
 */
export function openBrowse(category: string | null = null): void {
  if (category !== null) useNavStore.getState().setPendingBrowseCategory(category);
  openTab('browse');
  useNavStore.setState({ isBrowseCalled: true });
}
