import { useReducer } from 'react';
import type { TabId } from '@/core/navigation';

/** Which tabs have a pane, in the order of their first visit, and which of them crashed. */
export type MountedTabs = { active: TabId; session: string; tabs: TabId[]; crashed: TabId[] };

type Change = { visit: TabId; session: string } | { crashed: TabId };

export function mountedTabsReducer(state: MountedTabs, change: Change): MountedTabs {
  if ('crashed' in change) {
    return state.crashed.includes(change.crashed)
      ? state
      : { ...state, crashed: [...state.crashed, change.crashed] };
  }
  const { visit, session } = change;
  if (session !== state.session) return { active: visit, session, tabs: [visit], crashed: [] };
  if (visit === state.active) return state;
  const kept = state.tabs.filter((tab) => tab === visit || !state.crashed.includes(tab));
  return {
    active: visit,
    session,
    tabs: kept.includes(visit) ? kept : [...kept, visit],
    crashed: [],
  };
}

/** The panes for the tab now active; `session` names who is signed in and in which role. */
export function useMountedTabs(active: TabId, session: string) {
  const [state, change] = useReducer(mountedTabsReducer, {
    active,
    session,
    tabs: [active],
    crashed: [],
  });
  // Told while drawing, so that a newly visited tab has its pane in the same frame.
  if (state.active !== active || state.session !== session) change({ visit: active, session });
  return { tabs: state.tabs, noteCrash: (tab: TabId) => change({ crashed: tab }) };
}
