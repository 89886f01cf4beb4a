import {
  Children,
  createContext,
  type ReactElement,
  type ReactNode,
  useContext,
  useEffect,
  useState,
} from 'react';
import { Animated } from 'react-native';
import type { Palette } from './palettes';
import { SectionErrorBoundary } from './SectionErrorBoundary';
import { useThemedStyles } from './theme';

const SLIDE_MS = 280;

/** Where the blocks after one of them come from while they move; they lie at their new place already. */
type Slide = { after: number; offset: Animated.Value };

const SlideContext = createContext<(points: number) => void>(() => {});

/** For a block that has just changed its height by so many points, before that is drawn. */
export const useSlideBelow = () => useContext(SlideContext);

/**
 * The blocks of a page, one below the other. Where one of them grows or shrinks late, the page is laid
 * out once and the blocks below it slide to their new place, over what opens above them.
 */
export function SlidingBlocks({ children }: { children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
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
  return blocks.map((block, place) => {
    const transform = slides
      .filter(({ after }) => after < place)
      .map(({ offset }) => ({ translateY: offset }));
    return (
      <Animated.View key={block.key} style={transform.length > 0 && [styles.moving, { transform }]}>
        <SlideContext value={(points) => slide(place, points)}>
          <SectionErrorBoundary name="block" drawn={block}>
            {block}
          </SectionErrorBoundary>
        </SlideContext>
      </Animated.View>
    );
  });
}

const makeStyles = (c: Palette) => ({ moving: { backgroundColor: c.neutral[50] } });
