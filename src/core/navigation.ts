import { create } from 'zustand';
import { noteScreenChange } from '@/device/doubleTap';
import { onSessionEnd } from './personalMemory';
import { type PushedScreen, screenIdentity } from './pushedScreens';

export const TAB_IDS = ['home', 'browse', 'orders', 'inbox', 'profile'] as const;
export type TabId = (typeof TAB_IDS)[number];

type Stacks = Record<TabId, PushedScreen[]>;

const emptyStacks = (): Stacks => ({ home: [], browse: [], orders: [], inbox: [], profile: [] });

type NavState = {
  activeTab: TabId;
  stacks: Stacks;
  inboxSegment: string;
  pendingBrowseCategory: string | null;
  /** Something other than its tab has just led to the browse list. */
  isBrowseCalled: boolean;
  /** How often something has led to a screen that was on top already. */
  timesCalled: number;
  setActiveTab(tab: TabId): void;
  pushScreen(tab: TabId, entry: PushedScreen): void;
  popScreen(tab: TabId): boolean;
  /**
   * Puts another screen in the place of one, or nothing, wherever in its stack that lies by now.
   * False: it has been closed.
   */
  replaceScreen(entry: PushedScreen, next?: PushedScreen): boolean;
  resetStack(tab: TabId): void;
  hardwareBack(): boolean;
  setInboxSegment(segment: string): void;
  setPendingBrowseCategory(category: string | null): void;
  resetAll(): void;
};

export const useNavStore = create<NavState>()((set, get) => ({
  activeTab: 'home',
  stacks: emptyStacks(),
  inboxSegment: 'orders',
  pendingBrowseCategory: null,
  isBrowseCalled: false,
  timesCalled: 0,

  setActiveTab: (activeTab) => set({ activeTab }),

  pushScreen(tab, entry) {
    const { stacks, timesCalled } = get();
    const top = stacks[tab].at(-1);
    if (top && screenIdentity(top) === screenIdentity(entry)) {
      return set({ timesCalled: timesCalled + 1 });
    }
    // An object of its own tells it from another opening of the same screen.
    set({ stacks: { ...stacks, [tab]: [...stacks[tab], { ...entry }] } });
  },

  popScreen(tab) {
    const { stacks } = get();
    if (stacks[tab].length === 0) return false;
    set({ stacks: { ...stacks, [tab]: stacks[tab].slice(0, -1) } });
    return true;
  },

  replaceScreen(entry, next) {
    const { stacks } = get();
    const tab = TAB_IDS.find((id) => stacks[id].includes(entry));
    if (!tab) return false;
    const place = stacks[tab].indexOf(entry);
    const below = stacks[tab].slice(0, place);
    const above = stacks[tab].slice(place + 1);
    const lowest = below.at(-1);
    const isThere = next && lowest && screenIdentity(lowest) === screenIdentity(next);
    const stack = [...below, ...(next && !isThere ? [next] : []), ...above];
    set({ stacks: { ...stacks, [tab]: stack } });
    return true;
  },

  resetStack(tab) {
    const { stacks } = get();
    if (stacks[tab].length > 0) set({ stacks: { ...stacks, [tab]: [] } });
  },

  hardwareBack() {
    const { activeTab, popScreen } = get();
    if (popScreen(activeTab)) return true;
    if (activeTab === 'home') return false;
    set({ activeTab: 'home' });
    return true;
  },

  setInboxSegment: (inboxSegment) => set({ inboxSegment }),
  setPendingBrowseCategory: (pendingBrowseCategory) => set({ pendingBrowseCategory }),

  resetAll: () =>
    set({
      activeTab: 'home',
      stacks: emptyStacks(),
      inboxSegment: 'orders',
      pendingBrowseCategory: null,
      isBrowseCalled: false,
    }),
}));

useNavStore.subscribe((now, before) => {
  if (now.activeTab !== before.activeTab || now.stacks !== before.stacks) noteScreenChange();
});
onSessionEnd(() => useNavStore.getState().resetAll());
