import { useEffect, useRef, useState } from 'react';
import { useTabReturn } from '@/core/tabPlace';

const SPINNER_MS = 800;

/** When the sections of the home page load again. */
export function useHomeReload() {
  /** Raised by each return to the tab and each pull: for sections that load again in place. */
  const [refreshKey, setRefreshKey] = useState(0);
  /** Raised by each pull: part of the key of sections that start anew. */
  const [pulls, setPulls] = useState(0);
  const [refreshing, setRefreshing] = useState(false);
  const spinner = useRef<ReturnType<typeof setTimeout> | undefined>(undefined);

  const reloadInPlace = () => setRefreshKey((key) => key + 1);
  useTabReturn(reloadInPlace);
  useEffect(() => () => clearTimeout(spinner.current), []);

  const pull = () => {
    reloadInPlace();
    setPulls((count) => count + 1);
    setRefreshing(true);
    clearTimeout(spinner.current);
    spinner.current = setTimeout(() => setRefreshing(false), SPINNER_MS);
  };
  return { refreshKey, pulls, refreshing, pull };
}
