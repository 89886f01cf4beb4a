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

const SlideContext = createContext<(points: number) => void>(() => {});

/** For a block that has just changed its height by so many points, before that is drawn. */
export const useSlideBelow = () => useContext(SlideContext);

type SlidingBlocksProps = {
  /**
   * Where on the glass their scroller begins, if it keeps its reader's place: a change above it moves
   * nothing that they see.
   */
  scrollerTop?: number;
  children: ReactNode;
};

/**
 * The blocks of a page, one below the other. Where one of them grows or shrinks late, the page is laid
 * out once and the blocks below it slide to their new place, over what opens above them.
 */
export function SlidingBlocks({ scrollerTop, children }: SlidingBlocksProps) {
  const slideOuter = useSlideBelow();
  const [slides, setSlides] = useState<readonly Slide[]>([]);

  useEffect(() => {
    if (slides.length === 0) return;
    const motion = { toValue: 0, duration: SLIDE_MS, useNativeDriver: true };
    const all = Animated.parallel(slides.map(({ offset }) => Animated.timing(offset, motion)));
    all.start(({ finished }) => finished && setSlides([]));
  }, [slides]);

  const slide = (after: number, points: number) => {
    setSlides((moving) => [...moving, { after, offset: new Animated.Value(-points) }]);
    slideOuter(points);
  };
  const blocks = Children.toArray(children) as ReactElement[];
  return blocks.map((block, place) => (
    <Block
      key={block.key}
      moves={slides.filter(({ after }) => after < place).map(({ offset }) => offset)}
      onGrowth={(points, bottom) => {
        if (scrollerTop === undefined || bottom > scrollerTop) slide(place, points);
      }}
    >
      {block}
    </Block>
  ));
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
  const grow = (points: number) => {
    const bottom = view.current?.getBoundingClientRect().bottom ?? 0;
    onGrowth(points, bottom - points);
  };
  return (
    <Animated.View ref={view} style={transform.length > 0 && [styles.moving, { transform }]}>
      <SlideContext value={grow}>
        <SectionErrorBoundary name="block" drawn={children}>
          {children}
        </SectionErrorBoundary>
      </SlideContext>
    </Animated.View>
  );
}

const makeStyles = (c: Palette) => ({ moving: { backgroundColor: c.neutral[50] } });
