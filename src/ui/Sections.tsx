import { Children, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { SectionErrorBoundary } from './SectionErrorBoundary';

type SectionsProps = {
  /** Of the page. */
  name: string;
  /** What the page shows: another record is tried anew. */
  drawn: unknown;
  /** With one, they stand in a box of their own. */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Each child is a section of its own: one that can't be drawn costs itself, and not the page. */
export function Sections({ name, drawn, style, children }: SectionsProps) {
  const sections = Children.map(children, (section) => (
    <SectionErrorBoundary name={name} drawn={drawn}>
      {section}
    </SectionErrorBoundary>
  ));
  return style ? <View style={style}>{sections}</View> : sections;
}
