import { useEffect } from 'react';
import { isAppInBackground, listenAppForeground } from '@/core/appForeground';
import { useTabVisible } from '@/core/tabPlace';

/** The conversations that are on the screen now, once for each place that shows them. */
const shown: string[] = [];
const waiting = new Set<() => void>();

/**
 * Loading a conversation's newest messages marks them as read, so it is done only before somebody's
 * eyes. Call it above whatever loads.
 */
export function useThreadReader(conversationId: string): void {
  const visible = useTabVisible();
  useEffect(() => {
    if (!visible) return;
    shown.push(conversationId);
    wake();
    return () => {
      shown.splice(shown.indexOf(conversationId), 1);
    };
  }, [conversationId, visible]);
}

export function isThreadRead(conversationId: string): boolean {
  return shown.includes(conversationId) && !isAppInBackground();
}

export async function untilThreadIsRead(conversationId: string): Promise<void> {
  while (!isThreadRead(conversationId)) {
    await new Promise<void>((resolve) => waiting.add(resolve));
  }
}

listenAppForeground(wake);

function wake(): void {
  for (const resolve of waiting) resolve();
  waiting.clear();
}
