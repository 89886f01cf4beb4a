import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { listenAppForeground } from '@/core/appForeground';
import { noteWrite } from '@/core/reads/readCache';
import { reloadReads } from '@/core/reads/serverRead';
import { useTabReturn, useTabVisible } from '@/core/tabPlace';
import { reloadOwnAffairs } from './ownAffairs';
import { ANNOUNCEMENT_READ } from './useAnnouncement';

const SPINNER_MS = 800;
/** Whoever was out of the app for less has missed nothing. */
const LONG_AWAY_MS = 2000;

/** When the sections of the home page load again. */
export function useHomeReload() {
  /** Raised by each pull: part of the key of sections that start anew. */
  const [pulls, setPulls] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  const spinner = useRef<ReturnType<typeof setTimeout> | undefined>(undefined);

  const reloadInPlace = () => {
    reloadReads(ANNOUNCEMENT_READ);
    reloadOwnAffairs();
  };
  // At once: what its cards ask for by themselves, when a screen above them closes, is then asked once.
  useTabReturn(reloadInPlace);
  const visible = useTabVisible();
  const onAppReturn = useEffectEvent((awayMs: number) => {
    if (visible && awayMs > LONG_AWAY_MS) reloadOwnAffairs();
  });
  useEffect(() => listenAppForeground(onAppReturn), []);
  useEffect(() => () => clearTimeout(spinner.current), []);

  const pull = () => {
    // Whoever pulls wants to hear from the server, not from the memory of the last seconds.
    noteWrite();
    reloadInPlace();
    setPulls((count) => count + 1);
    setRefreshing(true);
    clearTimeout(spinner.current);
    spinner.current = setTimeout(() => setRefreshing(false), SPINNER_MS);
  };
  return { pulls, refreshing, pull };
}
