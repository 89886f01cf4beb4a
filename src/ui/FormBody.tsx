import { type ReactNode, type RefObject, useRef } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { KeyboardAvoidingBody } from './KeyboardAvoidingBody';
import { useRevealFocusedField } from './revealFocusedField';

interface FormBodyProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  /** For a form that scrolls by itself, such as to what went wrong. */
  scroller?: RefObject<ScrollView | null>;
}

/** The scrolling body of a form: above the keyboard, with the field being typed in always in view. */
export function FormBody({ children, style, contentStyle, scroller }: FormBodyProps) {
  const ownScroller = useRef<ScrollView>(null);
  const target = scroller ?? ownScroller;
  const reveal = useRevealFocusedField(target, (y) => target.current?.scrollTo({ y }));
  return (
    <KeyboardAvoidingBody style={[{ flex: 1 }, style]}>
      <ScrollView
        ref={target}
        {...reveal}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={contentStyle}
      >
        {children}
      </ScrollView>
    </KeyboardAvoidingBody>
  );
}
