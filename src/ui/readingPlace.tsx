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
import { ScreenTabContext, StackEntryContext } from '@/core/tabPlace';
import { moveReaderTo, readerPresses } from '@/device/readerPlace';

/** Where a screen reader can go on in a screen. */
function createPlaces() {
  let title: HostInstance | null = null;
  /** Newest first. */
  let pressed: HostInstance[] = [];
  return {
    presses: readerPresses((one) => pressed.unshift(one)),
    setTitle(shown: HostInstance | null) {
      title = shown;
    },
    goOn() {
      // What was pressed in a sheet went with it; what opened the sheet comes next.
      const place = [...pressed, title].find((one) => one?.isConnected);
      pressed = [];
      if (place) moveReaderTo(place);
    },
  };
}

const PlacesContext = createContext<ReturnType<typeof createPlaces> | null>(null);

/**
 * Android looks for a screen reader's place only when a window comes or goes, and all screens share
 * one. Who comes back to this screen is led to what they pressed there.
 */
export function ReadingPlace({ covered, children }: { covered: boolean; children: ReactNode }) {
  const [places] = useState(createPlaces);
  useEffect(() => (covered ? places.goOn : undefined), [covered, places]);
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
    places?.setTitle(title);
    if (title && (isPushed || !inTab)) moveReaderTo(title);
  }, [places, inTab, isPushed]);
  return ref;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
