import { createContext, useCallback, useContext, useEffect, useRef, useState } from 'react';
import { onBack } from '@/device/back';
import { type TabId, useNavStore } from './navigation';

/** True inside the pane that is shown, false inside the kept but hidden panes of other tabs. */
export const TabVisibleContext = createContext(true);
/** The tab whose pane holds a screen; null outside the panes. */
export const ScreenTabContext = createContext<TabId | null>(null);
/** How often the screen has come back from below one that was opened from it. */
export const ScreenReturnsContext = createContext(0);

export function useTabVisible(): boolean {
  return useContext(TabVisibleContext);
}

/**
 * Answers, after a wait, whether the person still looks at the screen: who has gone elsewhere
 * meanwhile must not be pulled away.
 */
export function useInFront(): () => boolean {
  const visible = useTabVisible();
  const inFront = useRef(false);
  useEffect(() => {
    inFront.current = visible;
    return () => {
      inFront.current = false;
    };
  }, [visible]);
  return useCallback(() => inFront.current, []);
}

/** Calls back each time the screen's tab turns from hidden to visible, never at the first drawing. */
export function useTabReturn(callback: () => void): void {
  const visible = useTabVisible();
  const latest = useRef(callback);
  const seen = useRef(visible);
  useEffect(() => {
    latest.current = callback;
  });
  useEffect(() => {
    const wasVisible = seen.current;
    seen.current = visible;
    if (visible && !wasVisible) latest.current();
  }, [visible]);
}

/**
 * What a screen said of a thing just done, such as "Saved": once another screen has lain above it
 * that is old. What comes meanwhile is there on return.
 */
export function usePassingNote<T>(): [note: T | null, tell: (note: T | null) => void] {
  const visible = useTabVisible();
  const [note, tell] = useState<T | null>(null);
  useEffect(() => {
    if (!visible) tell(null);
  }, [visible]);
  return [note, tell];
}

/**
 * Closes a sheet whose matter was settled while its screen was out of sight. Before the person's eyes
 * it stays, with what they typed, and tells by itself why that can't be sent.
 */
export function useClosedUnseen(isSettled: boolean, close: () => void): void {
  if (!useTabVisible() && isSettled) close();
}

export function useScreenTab(): TabId {
  const ownTab = useContext(ScreenTabContext);
  // A screen that has its place is not drawn anew when the user changes tabs.
  return useNavStore((state) => ownTab ?? state.activeTab);
}

export function useBackNavigation(tab?: TabId): () => void {
  const screenTab = useScreenTab();
  const target = tab ?? screenTab;
  return useCallback(() => {
    useNavStore.getState().popScreen(target);
  }, [target]);
}

/** While active and visible, the hardware back button calls the handler instead of leaving. */
export function useHardwareBackGuard(active: boolean, handler: () => void): void {
  const visible = useTabVisible();
  useEffect(() => {
    if (!active || !visible) return;
    return onBack('guard', () => {
      handler();
      return true;
    });
  }, [active, visible, handler]);
}
