import { useEffect } from 'react';
import { WS_ENABLED } from '../config';
import { type WsState, wsClient } from './wsClient';

/** Calls back with the payload of each live event of the type (null: of every type). */
export function useWsEvent<T = Record<string, unknown>>(
  type: string | null,
  handler: (data: T) => void,
): void {
  useEffect(() => {
    if (!WS_ENABLED) return;
    return wsClient.subscribe((frame) => {
      if ((type === null || frame.type === type) && hasContent(frame.data)) {
        handler(frame.data as T);
      }
    });
  }, [type, handler]);
}

export function useWsState(listener: (state: WsState) => void): void {
  useEffect(() => {
    if (!WS_ENABLED) return;
    return wsClient.onStateChange(listener);
  }, [listener]);
}

function hasContent(data: unknown): boolean {
  return typeof data === 'object' && data !== null ? Object.keys(data).length > 0 : !!data;
}
