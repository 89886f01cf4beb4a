import { type ReactNode, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabVisibleContext, useTabVisible } from '@/core/tabPlace';
import { keptHidden } from '@/device/keptHidden';
import { hideKeyboard } from '@/device/keyboard';

type CoveredScreenProps = { covered: boolean; testID?: string; children: ReactNode };

/**
 * Keeps a screen mounted, but neither drawn, touchable nor spoken, while another covers it; its
 * guards of the back button rest meanwhile.
 */
export function CoveredScreen({ covered, testID, children }: CoveredScreenProps) {
  const visible = useTabVisible() && !covered;
  // Its field stays where it is, and a phone's keyboard would stay above the next screen.
  useLayoutEffect(() => (covered ? undefined : hideKeyboard), [covered]);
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
