import type { ReactNode } from 'react';
import { Dimensions, type ScaledSize, StyleSheet, View } from 'react-native';
import { isRtl } from './direction';

// On a wide window the page's body is the phone (see `public/index.html`), yet the toolkit measures
// the browser's window. It hands out its own record, and this listener is the first to hear of it.
function fitToFrame({ window: size }: { window: ScaledSize }): void {
  const { clientWidth, clientHeight } = document.body;
  if (clientWidth >= window.innerWidth) return;
  size.width = clientWidth;
  size.height = clientHeight;
}
fitToFrame({ window: Dimensions.get('window') });
Dimensions.addEventListener('change', fitToFrame);

/** Gives the toolkit the direction that "start" and "end" go by. */
export function PhoneFrame({ children }: { children: ReactNode }) {
  return (
    <View style={styles.frame} {...DIRECTION}>
      {children}
    </View>
  );
}

// Known to the browser's View only.
const DIRECTION = { dir: isRtl ? 'rtl' : 'ltr' } as object;

const styles = StyleSheet.create({ frame: { flex: 1 } });
