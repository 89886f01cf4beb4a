import { type RefObject, useEffect, useRef } from 'react';
import type {
  HostInstance,
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';
import { enlargedText } from '@/device/fontScale';
import { focusedField, onKeyboardShown } from '@/device/keyboard';
import { placeInScroller, type Scroller, scrollDownTo } from './placeInScroller';
import { spacing } from './tokens';

/** Points kept free above and below what is revealed. */
export const REVEAL_MARGIN = 24;
type Margins = { above: number; below: number };
const MARGINS: Margins = { above: REVEAL_MARGIN, below: REVEAL_MARGIN };
const LABEL_LINE = 24;
/** A field shows with its label above it, and the first line of what is said below it. */
const labelRoom = () => Math.ceil(enlargedText(LABEL_LINE)) + spacing[2];
/** The keyboard's padding needs this long to take effect. */
const REVEAL_DELAY_MS = 80;
const SCROLL_EVENT_MS = 16;

/** Where to scroll so that a field is visible with its margins; nothing when it is already. */
export function offsetToReveal(
  fieldTop: number,
  fieldHeight: number,
  viewportHeight: number,
  offset: number,
  margin = REVEAL_MARGIN,
): number | undefined {
  const known = [fieldTop, fieldHeight, viewportHeight, offset].every(Number.isFinite);
  if (!known || viewportHeight <= 0) return undefined;
  const top = Math.max(0, fieldTop - margin);
  const bottom = fieldTop + fieldHeight + margin;
  if (top >= offset && bottom <= offset + viewportHeight) return undefined;
  const target = top < offset ? top : Math.min(top, Math.max(0, bottom - viewportHeight));
  const rounded = Math.round(target);
  return rounded === Math.round(offset) ? undefined : rounded;
}

type Reveal = (part?: HostInstance | null, margins?: Margins) => void;

const forms = new Set<Reveal>();

/** For a field that the app itself gives the focus: the keyboard may be there already. */
export function revealFocusedField(): void {
  setTimeout(() => {
    for (const reveal of forms) reveal();
  }, REVEAL_DELAY_MS);
}

/** For a part of a form that has just opened. */
export function revealPart(part: RefObject<HostInstance | null>): void {
  setTimeout(() => {
    for (const reveal of forms) reveal(part.current, MARGINS);
  }, REVEAL_DELAY_MS);
}

/**
 * Keeps the focused field of a form in view, and so many points below it; the result is spread onto
 * the scroll view.
 */
export function useRevealFocusedField(scroller: RefObject<Scroller | null>, below = labelRoom()) {
  const viewportHeight = useRef(0);
  const offset = useRef(0);

  const reveal = async (
    part = focusedField(),
    margins: Margins = { above: labelRoom(), below },
  ) => {
    if (!part || viewportHeight.current <= 0) return;
    const place = await placeInScroller(part, scroller.current);
    if (!place) return;
    const target = offsetToReveal(
      place.top - margins.above,
      place.height + margins.above + margins.below,
      viewportHeight.current,
      offset.current,
      0,
    );
    if (target !== undefined) scrollDownTo(scroller.current, target, true);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: `reveal` only reads refs
  useEffect(() => {
    forms.add(reveal);
    const stop = onKeyboardShown(() => setTimeout(reveal, REVEAL_DELAY_MS));
    return () => {
      forms.delete(reveal);
      stop();
    };
  }, []);

  return {
    onLayout: (event: LayoutChangeEvent) => {
      viewportHeight.current = event.nativeEvent.layout.height;
      void reveal();
    },
    onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => {
      offset.current = event.nativeEvent.contentOffset.y;
    },
    scrollEventThrottle: SCROLL_EVENT_MS,
  };
}

/** For a page with fields that nothing else scrolls: spread onto its scroll view. */
export function useFieldsScroll<View extends Scroller = ScrollView>(below?: number) {
  const ref = useRef<View>(null);
  return { ref, ...useRevealFocusedField(ref, below) };
}
