import {
  Children,
  createContext,
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useRef,
  useState,
} from 'react';
import { Animated, type View } from 'react-native';
import type { Palette } from './palettes';
import { SectionErrorBoundary } from './SectionErrorBoundary';
import { useThemedStyles } from './theme';

const SLIDE_MS = 280;

/** Where the blocks after one of them come from while they move; they lie at their new place already. */
type Slide = { after: number; offset: Animated.Value };

type Surroundings = {
  slideBelow: (points: number) => void;
  scrollerTop: number | undefined;
  /** What moves an open block, and so each block in it. */
  moves: readonly Animated.Value[];
};

const IN_A_BOX = { scrollerTop: undefined, moves: [] };
const SurroundingsContext = createContext<Surroundings>({ ...IN_A_BOX, slideBelow: () => {} });

/** For a block that has just changed its height by so many points, before that is drawn. */
export const useSlideBelow = () => useContext(SurroundingsContext).slideBelow;

type SlidingBlocksProps = {
  /**
   * Where on the glass their scroller begins, if it keeps its reader's place: a change above it moves
   * nothing that they see. That holds within open blocks, too.
   */
  scrollerTop?: number;
  children: ReactNode;
};

/**
 * A block that holds only `SlidingBlocks`. Android's scroller keeps the place of the first box in sight,
 * so nothing may make one box of them all: no view with an opacity, a test id or the like.
 */
export function OpenBlock({ children }: { children: ReactNode }) {
  return (
    <SectionErrorBoundary name="open-block" drawn={children}>
      {children}
    </SectionErrorBoundary>
  );
}

/**
 * The blocks of a page, one below the other. Where one of them grows or shrinks late, the page is laid
 * out once and the blocks below it slide to their new place, over what opens above them.
 */
export function SlidingBlocks({ scrollerTop: ownTop, children }: SlidingBlocksProps) {
  const outer = useContext(SurroundingsContext);
  const scrollerTop = ownTop ?? outer.scrollerTop;
  const [slides, setSlides] = useState<readonly Slide[]>([]);

  useEffect(() => {
    if (slides.length === 0) return;
    const motion = { toValue: 0, duration: SLIDE_MS, useNativeDriver: true };
    const all = Animated.parallel(slides.map(({ offset }) => Animated.timing(offset, motion)));
    all.start(({ finished }) => finished && setSlides([]));
  }, [slides]);

  const slide = (after: number, points: number) => {
    setSlides((moving) => [...moving, { after, offset: new Animated.Value(-points) }]);
    outer.slideBelow(points);
  };
  const blocks = Children.toArray(children) as ReactElement[];
  return blocks.map((block, place) => {
    const passed = slides.filter(({ after }) => after < place).map(({ offset }) => offset);
    const moves = [...outer.moves, ...passed];
    if (block.type === OpenBlock) {
      const slideBelow = (points: number) => slide(place, points);
      return (
        <SurroundingsContext key={block.key} value={{ slideBelow, scrollerTop, moves }}>
          {block}
        </SurroundingsContext>
      );
    }
    return (
      <Block
        key={block.key}
        moves={moves}
        onGrowth={(points, bottom) => {
          if (scrollerTop === undefined || bottom > scrollerTop) slide(place, points);
        }}
      >
        {block}
      </Block>
    );
  });
}

type BlockProps = {
  moves: Animated.Value[];
  /** `bottom`: where on the glass it ended before. */
  onGrowth: (points: number, bottom: number) => void;
  children: ReactElement;
};

function Block({ moves, onGrowth, children }: BlockProps) {
  const styles = useThemedStyles(makeStyles);
  const view = useRef<View>(null);
  const transform = moves.map((translateY) => ({ translateY }));
  const slideBelow = (points: number) => {
    const bottom = view.current?.getBoundingClientRect().bottom ?? 0;
    onGrowth(points, bottom - points);
  };
  return (
    <Animated.View ref={view} style={transform.length > 0 && [styles.moving, { transform }]}>
      <SurroundingsContext value={{ ...IN_A_BOX, slideBelow }}>
        <SectionErrorBoundary name="block" drawn={children}>
          {children}
        </SectionErrorBoundary>
      </SurroundingsContext>
    </Animated.View>
  );
}

const makeStyles = (c: Palette) => ({ moving: { backgroundColor: c.neutral[50] } });
