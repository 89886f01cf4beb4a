import { type ReactNode, type RefObject, useRef } from 'react';
import {
  FlatList,
  type FlatListProps,
  ScrollView,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { KeyboardAvoidingBody } from './KeyboardAvoidingBody';
import { ListRow } from './lists/ListRow';
import { useFieldsScroll, useRevealFocusedField } from './revealFocusedField';

interface FormBodyProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  /** For a form that scrolls by itself, such as to what went wrong. */
  scroller?: RefObject<ScrollView | null>;
  /** Kept in view around the field, for buttons that belong to it. */
  revealMargin?: number;
}

/** The scrolling body of a form: above the keyboard, with the field being typed in always in view. */
export function FormBody({ children, style, contentStyle, scroller, revealMargin }: FormBodyProps) {
  const ownScroller = useRef<ScrollView>(null);
  const target = scroller ?? ownScroller;
  const reveal = useRevealFocusedField(target, revealMargin);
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

type FormListProps<Item> = FlatListProps<Item> & Pick<FormBodyProps, 'revealMargin'>;

/** The same for a list with fields among its rows. */
export function FormList<Item>({ revealMargin, ...list }: FormListProps<Item>) {
  const scroll = useFieldsScroll<FlatList<Item>>(revealMargin);
  return (
    <KeyboardAvoidingBody style={{ flex: 1 }}>
      <FlatList
        keyboardShouldPersistTaps="handled"
        CellRendererComponent={ListRow}
        {...list}
        {...scroll}
      />
    </KeyboardAvoidingBody>
  );
}
