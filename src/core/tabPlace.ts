import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { onBack } from '@/device/back';
import { listenAppForeground } from './appForeground';
import { isOutcomeAwaited, latestOutcomeAt } from './awaitedOutcome';
import { type TabId, useNavStore } from './navigation';
import type { PushedScreen } from './pushedScreens';

/** True inside the pane that is shown, false inside the kept but hidden panes of other tabs. */
export const TabVisibleContext = createContext(true);
/** The tab whose pane holds a screen; null outside the panes. */
export const ScreenTabContext = createContext<TabId | null>(null);
/** The screen's entry in its tab's stack; null for the tab's own screen and outside the panes. */
export const StackEntryContext = createContext<PushedScreen | null>(null);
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

/** The first answer after a return tells what happened before it. */
const FIRST_ANSWER_MS = 10_000;

/**
 * Closes a sheet whose matter was settled while its screen, or the app, was out of sight. Before the
 * person's eyes it stays, with what they typed, and tells by itself why that can't be sent; so it does
 * where they have sent it, as that may be what settled the matter.
 */
export function useClosedUnseen(isSettled: boolean, close: () => void): void {
  const returnedAt = useRef(Number.NEGATIVE_INFINITY);
  const noteReturn = () => {
    returnedAt.current = performance.now();
  };
  useTabReturn(noteReturn);
  useAppReturn(noteReturn);
  const visible = useTabVisible();
  const end = useEffectEvent(close);
  useEffect(() => {
    if (!isSettled || isOutcomeAwaited()) return;
    const isBack = performance.now() - returnedAt.current < FIRST_ANSWER_MS;
    if (!visible || (isBack && returnedAt.current > latestOutcomeAt())) end();
  }, [isSettled, visible]);
}

/**
 * Calls back each time the screen comes back from below another, before it is drawn: for what must
 * not wait there, such as a password half typed.
 */
export function useScreenReturn(callback: () => void): void {
  const returns = useContext(ScreenReturnsContext);
  const seen = useRef(returns);
  const latest = useEffectEvent(callback);
  useLayoutEffect(() => {
    if (seen.current === returns) return;
    seen.current = returns;
    latest();
  }, [returns]);
}

/**
 * Calls back with the milliseconds away when the person is back in the app; on a screen that they
 * don't look at, once they do.
 */
export function useAppReturn(callback: (awayMs: number) => void): void {
  const visible = useTabVisible();
  const missed = useRef<number | null>(null);
  const comeBack = useEffectEvent((awayMs: number) => {
    if (visible) callback(awayMs);
    else missed.current = Math.max(missed.current ?? 0, awayMs);
  });
  useEffect(() => listenAppForeground((awayMs) => comeBack(awayMs)), []);
  useEffect(() => {
    const awayMs = missed.current;
    if (!visible || awayMs === null) return;
    missed.current = null;
    comeBack(awayMs);
  }, [visible]);
}

export function useScreenTab(): TabId {
  const ownTab = useContext(ScreenTabContext);
  // A screen that has its place is not drawn anew when the user changes tabs.
  return useNavStore((state) => ownTab ?? state.activeTab);
}

/**
 * Closes the screen that asks, and no other: by the end of some work another one may lie above it,
 * or it may be gone.
 */
export function useBackNavigation(): () => void {
  const tab = useScreenTab();
  const entry = useContext(StackEntryContext);
  return useCallback(() => {
    const { popScreen, replaceScreen } = useNavStore.getState();
    if (entry) replaceScreen(entry);
    else popScreen(tab);
  }, [tab, entry]);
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
