import { useEffect, useRef } from 'react';
import { onReconnect } from './connectivity';

/** Runs a screen's latest reload each time the connection is back. */
export function useReconnectRefetch(reload: () => unknown): void {
  const latest = useRef(reload);
  useEffect(() => {
    latest.current = reload;
  });
  useEffect(() => onReconnect(() => latest.current()), []);
}
