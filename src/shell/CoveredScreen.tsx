import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabVisibleContext, useTabVisible } from '@/core/tabPlace';
import { keptHidden } from '@/device/keptHidden';

type CoveredScreenProps = { covered: boolean; testID?: string; children: ReactNode };

/**
 * Keeps a screen mounted, but neither drawn, touchable nor spoken, while another covers it; its
 * guards of the back button rest meanwhile.
 */
export function CoveredScreen({ covered, testID, children }: CoveredScreenProps) {
  const visible = useTabVisible() && !covered;
  return (
    <View
      testID={testID}
      style={[StyleSheet.absoluteFill, covered && keptHidden]}
      accessibilityElementsHidden={covered}
      importantForAccessibility={covered ? 'no-hide-descendants' : 'auto'}
      aria-hidden={covered || undefined}
    >
      <TabVisibleContext value={visible}>{children}</TabVisibleContext>
    </View>
  );
}
