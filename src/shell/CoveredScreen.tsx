import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabVisibleContext } from '@/core/tabPlace';

/**
 * Keeps a screen mounted, but neither drawn, touchable nor spoken, while another covers it; its
 * guards of the back button rest meanwhile.
 */
export function CoveredScreen({ covered, children }: { covered: boolean; children: ReactNode }) {
  return (
    <View
      style={covered ? styles.hidden : styles.shown}
      pointerEvents={covered ? 'none' : 'auto'}
      accessibilityElementsHidden={covered}
      importantForAccessibility={covered ? 'no-hide-descendants' : 'auto'}
      aria-hidden={covered || undefined}
    >
      <TabVisibleContext value={!covered}>{children}</TabVisibleContext>
    </View>
  );
}

const styles = StyleSheet.create({ shown: { flex: 1 }, hidden: { display: 'none' } });
