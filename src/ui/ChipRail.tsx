import { useEffect, useRef } from 'react';
import { type LayoutChangeEvent, ScrollView } from 'react-native';
import { sidewaysTarget } from '@/device/scroll';
import { BelowFold } from './BelowFold';
import { Chip } from './Chip';
import { spacing } from './tokens';

type ChipRailProps = {
  /** What a screen reader calls the rail. */
  label: string;
  chips: { id: string; label: string; icon?: string; onPress: () => void }[];
  chosen: string | null;
  /** The first chip, for no choice. */
  allLabel: string;
  onAll: () => void;
  size?: 'md' | 'sm';
};

type Place = { x: number; width: number };

/** As many as a screen shows at the rail's start. */
const FIRST_CHIPS = 4;

/** Chips in a row that scrolls sideways and brings the chosen one to its middle. */
export function ChipRail({ label, chips, chosen, allLabel, onAll, size = 'md' }: ChipRailProps) {
  const rail = useRef<ScrollView>(null);
  const places = useRef(new Map<string, Place>());
  const widths = useRef({ view: 0, content: 0 });
  /** The chip to bring in as soon as the rail knows where it lies. */
  const awaited = useRef<string | null>(null);

  const bringIn = () => {
    const place = awaited.current === null ? undefined : places.current.get(awaited.current);
    const { view, content } = widths.current;
    if (!place || view === 0 || content === 0) return;
    awaited.current = null;
    const centred = place.x + place.width / 2 - view / 2;
    const offset = Math.max(0, Math.min(centred, content - view));
    rail.current?.scrollTo({ x: sidewaysTarget(offset, content, view), animated: true });
  };

  const position = chips.findIndex((chip) => chip.id === chosen);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another place of the choice counts
  useEffect(() => {
    awaited.current = position < 0 ? null : chosen;
    bringIn();
  }, [position]);

  const drawn = chips.map(({ id, ...chip }) => (
    <Chip
      key={id}
      {...chip}
      active={id === chosen}
      size={size}
      onLayout={({ nativeEvent }: LayoutChangeEvent) => {
        places.current.set(id, nativeEvent.layout);
        bringIn();
      }}
    />
  ));
  return (
    <ScrollView
      ref={rail}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      role="tablist"
      aria-label={label}
      contentContainerStyle={content}
      onLayout={(event) => {
        widths.current.view = event.nativeEvent.layout.width;
        bringIn();
      }}
      onContentSizeChange={(width) => {
        widths.current.content = width;
        bringIn();
      }}
    >
      <Chip label={allLabel} active={chosen === null} onPress={onAll} size={size} />
      {drawn.slice(0, FIRST_CHIPS)}
      <BelowFold>{drawn.slice(FIRST_CHIPS)}</BelowFold>
    </ScrollView>
  );
}

const content = { gap: spacing[2], paddingHorizontal: spacing[4] };
