import { useEffect, useRef } from 'react';
import { type LayoutChangeEvent, ScrollView } from 'react-native';
import { isRtl } from '@/device/direction';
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

/** As many as a screen shows at the rail's start. */
const FIRST_CHIPS = 4;

/** Chips in a row that scrolls sideways and brings the chosen one to its middle. */
export function ChipRail({ label, chips, chosen, allLabel, onAll, size = 'md' }: ChipRailProps) {
  const rail = useRef<ScrollView>(null);
  const widths = useRef(new Map<string, number>());
  const viewWidth = useRef(0);
  /** The chip to bring in as soon as the widths tell where it lies. */
  const awaited = useRef<string | null>(null);

  const bringIn = () => {
    if (awaited.current === null || viewWidth.current === 0) return;
    const ids = [ALL, ...chips.map((chip) => chip.id)];
    const known = ids.flatMap((id) => widths.current.get(id) ?? []);
    if (known.length < ids.length) return;
    const { content, offset } = middleOffset(
      known,
      ids.indexOf(awaited.current),
      viewWidth.current,
    );
    awaited.current = null;
    const x = isRtl ? content - viewWidth.current - offset : offset;
    rail.current?.scrollTo({ x: sidewaysTarget(x, content, viewWidth.current), animated: true });
  };
  const measured = (id: string) => (event: LayoutChangeEvent) => {
    widths.current.set(id, event.nativeEvent.layout.width);
    bringIn();
  };

  const inSight = chosen ?? ALL;
  const position = [ALL, ...chips.map((chip) => chip.id)].indexOf(inSight);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another place of the choice counts
  useEffect(() => {
    awaited.current = position < 0 ? null : inSight;
    bringIn();
  }, [position]);

  const drawn = chips.map(({ id, ...chip }) => (
    <Chip key={id} {...chip} active={id === chosen} size={size} onLayout={measured(id)} />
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
        viewWidth.current = event.nativeEvent.layout.width;
        bringIn();
      }}
    >
      <Chip
        label={allLabel}
        active={chosen === null}
        onPress={onAll}
        size={size}
        onLayout={measured(ALL)}
      />
      {drawn.slice(0, FIRST_CHIPS)}
      <BelowFold>{drawn.slice(FIRST_CHIPS)}</BelowFold>
    </ScrollView>
  );
}

/** Stands for the first chip among the ids. */
const ALL = '';
const GAP = spacing[2];
const SIDE = spacing[4];

/**
 * How far the rail is scrolled, from its start, to have that chip in the middle. Reported places
 * would not do: from right to left they are out of date as soon as a further chip is drawn.
 */
function middleOffset(widths: readonly number[], index: number, view: number) {
  const lengthOf = (part: readonly number[]) =>
    part.reduce((sum, width) => sum + width + GAP, SIDE);
  const content = lengthOf(widths) - GAP + SIDE;
  const centred = lengthOf(widths.slice(0, index)) + (widths[index] ?? 0) / 2 - view / 2;
  return { content, offset: Math.max(0, Math.min(centred, content - view)) };
}

const content = { gap: GAP, paddingHorizontal: SIDE };
