import type { ReactNode } from 'react';
import {
  initialWindowMetrics,
  SafeAreaProvider,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';

/** Room that the system's own bars take at each edge, in points. */
export type Insets = { top: number; bottom: number; left: number; right: number };

export function InsetsProvider({ children }: { children: ReactNode }) {
  return <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>;
}

export function useInsets(): Insets {
  return useSafeAreaInsets();
}
