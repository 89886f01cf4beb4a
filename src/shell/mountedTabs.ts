import { useState } from 'react';
import type { TabId } from '@/core/navigation';

/** Which tabs have a pane, in the order of their first visit. */
type MountedTabs = { session: string; tabs: TabId[] };

/** The panes for the tab now active; `session` names who is signed in and in which role. */
export function useMountedTabs(active: TabId, session: string): TabId[] {
  const [held, hold] = useState<MountedTabs>({ session, tabs: [active] });
  const tabs = held.session === session ? held.tabs : [];
  if (tabs.includes(active)) return tabs;
  // Told while drawing, so that a newly visited tab has its pane in the same frame.
  const now = [...tabs, active];
  hold({ session, tabs: now });
  return now;
}
