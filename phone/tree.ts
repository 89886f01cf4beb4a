/** A colour as the renderer sends it: an ARGB number, signed or not. */
export type NativeColor = number | string;

/** What the app gives a view: anything, of which these are read here by name. */
export interface ViewProps {
  [name: string]: unknown;
  testID?: string;
  nativeID?: string;
  accessible?: boolean;
  accessibilityLabel?: string;
  accessibilityRole?: string;
  role?: string;
  accessibilityState?: {
    checked?: boolean | 'mixed';
    selected?: boolean;
    disabled?: boolean;
    expanded?: boolean;
    busy?: boolean;
  };
  accessibilityValue?: { now?: number; text?: string };
  accessibilityHint?: string;
  accessibilityLabelledBy?: string | string[];
  accessibilityLiveRegion?: 'none' | 'polite' | 'assertive';
  importantForAccessibility?: 'auto' | 'yes' | 'no' | 'no-hide-descendants';
  accessibilityElementsHidden?: boolean;
  accessibilityViewIsModal?: boolean;
  pointerEvents?: 'auto' | 'none' | 'box-none' | 'box-only';
  display?: 'flex' | 'none' | 'contents';
  position?: 'static' | 'relative' | 'absolute';
  overflow?: 'visible' | 'hidden' | 'scroll';
  opacity?: number;
  zIndex?: number;
  elevation?: number;
  transform?: Record<string, unknown>[];
  backgroundColor?: NativeColor;
  text?: string;
  placeholder?: string;
  defaultValue?: string;
  editable?: boolean;
  multiline?: boolean;
  secureTextEntry?: boolean;
  mostRecentEventCount?: number;
  numberOfLines?: number;
}

/** A view with all below it, as React Native's renderer commits it. */
export interface ViewNode {
  tag: number;
  viewName: string;
  props: ViewProps;
  children: ViewNode[];
}

export interface Point {
  x: number;
  y: number;
}

/** In points. Within the tree `x` and `y` count from the parent's corner, in the window from its own. */
export interface Frame extends Point {
  width: number;
  height: number;
}

/** A line of a text, from the corner of the text's box. */
export interface TextLine extends Frame {
  text: string;
  baseline: number;
  /** Ends in "…". */
  cut: boolean;
}

/** Where a view lies in its parent; a text also tells its lines. */
export interface Box extends Frame {
  readonly lines?: TextLine[];
}
