import type { AppStateName } from './appState';
import { appCovered } from './coveredApp';

export function appState(): AppStateName {
  return appCovered || document.visibilityState === 'hidden' ? 'background' : 'active';
}

export function onAppState(listener: (state: AppStateName) => void): () => void {
  const tell = () => listener(appState());
  document.addEventListener('visibilitychange', tell);
  return () => document.removeEventListener('visibilitychange', tell);
}
