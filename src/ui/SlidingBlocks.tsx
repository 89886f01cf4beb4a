import {
  Children,
  createContext,
  isValidElement,
  type Key,
  type ReactNode,
  useContext,
  useEffect,
  useState,
} from 'react';
import { Animated } from 'react-native';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';

const SLIDE_MS = 280;

/** Where the blocks below one of them come from while they move; they lie at their new place already. */
type Slide = { below: Key | null; offset: Animated.Value };
type SlideBelow = (points: number) => void;

const SlideContext = createContext<SlideBelow>(() => {});

/** To be called together with the change of height: what stands below moves there softly. */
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

  const slide = (below: Key | null, points: number) => {
    setSlides((moving) => [...moving, { below, offset: new Animated.Value(-points) }]);
    slideOuter(points);
  };

  const blocks = Children.toArray(children).filter((child) => isValidElement(child));
  const placeOf = (key: Key | null) => blocks.findIndex((block) => block.key === key);
  return blocks.map((block, place) => {
    const moved = slides.filter(({ below }) => placeOf(below) < place);
    return (
      <Animated.View
        key={block.key}
        style={
          moved.length > 0 && [
            styles.moving,
            { transform: moved.map(({ offset }) => ({ translateY: offset })) },
          ]
        }
      >
        <Block name={block.key} onSlide={slide}>
          {block}
        </Block>
      </Animated.View>
    );
  });
}

type BlockProps = {
  name: Key | null;
  onSlide: (below: Key | null, points: number) => void;
  children: ReactNode;
};

function Block({ name, onSlide, children }: BlockProps) {
  return <SlideContext value={(points: number) => onSlide(name, points)}>{children}</SlideContext>;
}

const makeStyles = (c: Palette) => ({ moving: { backgroundColor: c.neutral[50] } });
