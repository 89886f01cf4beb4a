import {
  createContext,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useRef,
  useState,
} from 'react';
import { type HostInstance, StyleSheet, type Text, View } from 'react-native';
import { ScreenTabContext, StackEntryContext, useTabVisible } from '@/core/tabPlace';
import { ledTo } from '@/device/announced';
import { catchReaderAt, moveReaderTo, readerPresses } from '@/device/readerPlace';

const FOLLOWS = 4;
const IS_WITHIN = 16;
const isBehind = (one: HostInstance, other: HostInstance) =>
  (other.compareDocumentPosition(one) & FOLLOWS) !== 0;

type Place = HostInstance | undefined;
const firstOf = (ones: HostInstance[]) =>
  ones.reduce<Place>((first, one) => (first && isBehind(one, first) ? first : one), undefined);
const lastOf = (ones: HostInstance[]) =>
  ones.reduce<Place>((last, one) => (last && isBehind(last, one) ? last : one), undefined);

/** Where a screen reader can go on in a screen or a window. */
function createPlaces() {
  let title: HostInstance | null = null;
  let beginsAtTitle = false;
  let isCovered = false;
  /** Neither covered nor on another tab. */
  let isShown = true;
  /** Newest first. */
  let pressed: HostInstance[] = [];
  /** All that can be pressed or filled in, and whether what stands there is wrong. */
  const controls = new Map<HostInstance, boolean>();
  let leadsToFaults = false;
  /** The latest thing done was to write, not to press. */
  let isWriting = false;
  /** The latest press on one of them, and what stood before it then. */
  let latest: { on: HostInstance; before: HostInstance[] } | undefined;

  /** To what has come in its place, else to what stands behind that. */
  function leadOn({ on, before }: NonNullable<typeof latest>) {
    if (on.isConnected) return;
    const last = lastOf(before.filter(({ isConnected }) => isConnected));
    const next =
      firstOf([...controls.keys()].filter((one) => !last || isBehind(one, last))) ?? last;
    if (!next) return;
    pressed.unshift(next);
    if (isShown) catchReaderAt(next);
  }

  return {
    presses: readerPresses((one) => {
      isWriting = false;
      pressed.unshift(one);
      if (!controls.has(one)) return;
      const others = title ? [title, ...controls.keys()] : [...controls.keys()];
      latest = { on: one, before: others.filter((other) => isBehind(one, other)) };
    }),
    /** What a press takes away would take the reader's place with it. */
    enter(control: HostInstance | null, isWrong = false) {
      if (!control) return undefined;
      controls.set(control, isWrong);
      return () => {
        controls.delete(control);
        // By then all that goes with it is gone.
        if (control === latest?.on) setTimeout(leadOn, 0, latest);
      };
    },
    noteWriting() {
      isWriting = true;
    },
    /** What comes while its own field is written in belongs to no refused press. */
    leadsToFaults: (inField: boolean) => leadsToFaults && !(inField && isWriting),
    noteLeader() {
      leadsToFaults = true;
    },
    /** To the first wrong field of the screen or of a part; in a part else to what comes first. */
    leadToFault(part?: HostInstance) {
      const inside = [...controls.keys()].filter(
        (one) => !part || part.compareDocumentPosition(one) & IS_WITHIN,
      );
      const place = firstOf(inside.filter((one) => controls.get(one))) ?? (part && firstOf(inside));
      if (place) moveReaderTo(place);
    },
    setTitle(shown: HostInstance | null, isBeginning: boolean) {
      title = shown;
      beginsAtTitle = isBeginning;
    },
    show(shown: boolean, covered: boolean) {
      const comesBack = isCovered && !covered;
      const comesForth = shown && !isShown;
      isCovered = covered;
      isShown = shown;
      if (shown && comesBack) {
        // What was pressed in a sheet went with it; what opened the sheet comes next.
        const place = [...pressed, title].find((one) => one?.isConnected);
        pressed = [];
        if (place) moveReaderTo(place);
      } else if (comesForth && beginsAtTitle && title?.isConnected) {
        // It was open on another tab already, and something other than that has led there.
        catchReaderAt(title);
      }
    },
  };
}

const PlacesContext = createContext<ReturnType<typeof createPlaces> | null>(null);

/** The `ref` of all that can be pressed, so that a press on it doesn't lose a screen reader's place. */
export const useControlPlace = () => useContext(PlacesContext)?.enter;

/** For a field to call at each change by its person. */
export const useNoteWriting = () => useContext(PlacesContext)?.noteWriting;

/** Leads a screen reader to the first wrong field, once its error is drawn. */
export function useLeadToFault() {
  const places = useContext(PlacesContext);
  useEffect(() => places?.noteLeader(), [places]);
  return places?.leadToFault;
}

/** Tells whether an error that comes now is one of a refused form, which leads to the first. */
export const useLeadsToFaults = () => useContext(PlacesContext)?.leadsToFaults;

/**
 * Android looks for a screen reader's place only when a window comes or goes, and all screens share
 * one. Who comes back to this screen is led to what they pressed there.
 */
export function ReadingPlace({ covered, children }: { covered: boolean; children: ReactNode }) {
  const [places] = useState(createPlaces);
  const isShown = useTabVisible() && !covered;
  useEffect(() => places.show(isShown, covered), [places, isShown, covered]);
  return (
    <PlacesContext value={places}>
      <View style={styles.screen} {...places.presses}>
        {children}
      </View>
    </PlacesContext>
  );
}

/** For the title of a screen: there a screen reader begins. A tab's own screen leaves it on the tab. */
export function useScreenTitle(): RefObject<Text | null> {
  const ref = useRef<Text>(null);
  const places = useContext(PlacesContext);
  const inTab = useContext(ScreenTabContext) !== null;
  const isPushed = useContext(StackEntryContext) !== null;
  useEffect(() => {
    const title = ref.current;
    const isBeginning = isPushed || !inTab;
    places?.setTitle(title, isBeginning);
    if (title && isBeginning) moveReaderTo(title);
  }, [places, inTab, isPushed]);
  return ref;
}

/** For what comes over the rest of its window, or was asked for: a screen reader goes on there. */
export function useReadNext<One extends HostInstance>(isNext = true): RefObject<One | null> {
  const ref = useRef<One>(null);
  useEffect(() => {
    if (isNext && ref.current) moveReaderTo(ref.current);
  }, [isNext]);
  return ref;
}

/** Stands behind `announced` on words that a screen reader is led to as they come: until they change. */
export function useLedTo(words: string): Partial<typeof ledTo> {
  const [first, setFirst] = useState<string | null>(words);
  if (first !== null && first !== words) setFirst(null);
  return first === null ? {} : ledTo;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
