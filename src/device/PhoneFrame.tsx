import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { doubleTapGuard } from './doubleTap';

/** On a phone the app has the whole screen. */
export function PhoneFrame({ children }: { children: ReactNode }) {
  return (
    <View style={styles.frame} {...doubleTapGuard}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 } });
