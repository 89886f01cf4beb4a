import { AppState } from 'react-native';

export type AppStateName = 'active' | 'inactive' | 'background';

// The toolkit also says "unknown" and "extension" in the first moments of a run.
function known(state: string | null): AppStateName {
  return state === 'background' || state === 'inactive' ? state : 'active';
}

export function appState(): AppStateName {
  return known(AppState.currentState);
}

export function onAppState(listener: (state: AppStateName) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(known(state)));
  return () => subscription.remove();
}
