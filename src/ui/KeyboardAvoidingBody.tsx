import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { onKeyboardHidden, onKeyboardShown } from '@/device/keyboard';

/** How much of a body the keyboard covers; both edges are measured on the screen. */
export function keyboardOverlap(bodyBottom?: number, keyboardTop?: number): number {
  const covered = Math.round((bodyBottom ?? Number.NaN) - (keyboardTop ?? Number.NaN));
  return Number.isFinite(covered) ? Math.max(0, covered) : 0;
}

interface KeyboardAvoidingBodyProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The body of a form screen, which keeps its content above the keyboard. */
export function KeyboardAvoidingBody({ children, style, testID }: KeyboardAvoidingBodyProps) {
  const body = useRef<View>(null);
  const keyboardTop = useRef<number | undefined>(undefined);
  const [overlap, setOverlap] = useState(0);

  const measure = () => {
    if (keyboardTop.current === undefined || !body.current) {
      setOverlap(0);
      return;
    }
    // The window reaches from edge to edge, so its top is the screen's.
    body.current.measureInWindow((_left, top, _width, height) => {
      if (keyboardTop.current === undefined) return;
      setOverlap(keyboardOverlap(top + height, keyboardTop.current));
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: `measure` only reads refs
  useEffect(() => {
    const stopShown = onKeyboardShown((top) => {
      keyboardTop.current = top;
      measure();
    });
    const stopHidden = onKeyboardHidden(() => {
      keyboardTop.current = undefined;
      setOverlap(0);
    });
    return () => {
      stopShown();
      stopHidden();
    };
  }, []);

  return (
    <View
      ref={body}
      testID={testID}
      onLayout={measure}
      style={[style, overlap > 0 && { paddingBottom: overlap }]}
    >
      {children}
    </View>
  );
}
