import {
  createContext,
  type ReactNode,
  useContext,
  useDeferredValue,
  useEffect,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';

/** After this, a page that can be read is worth more than one that will not move. */
const LONGEST_HOLD_MS = 4000;

const HeldBackContext = createContext(false);

/** Nobody sees yet what is drawn here: it takes its place at once. */
export const useHeldBack = () => useContext(HeldBackContext);

/** Whether a page still waits for the answers that decide where everything on it stands. */
export function useHold(until: boolean): boolean {
  const hasCome = useHasCome(until);
  return useLongerHold(hasCome) && !hasCome;
}

/** What was let go is not held again, though its answers be asked for anew by what shows then. */
function useHasCome(until: boolean): boolean {
  const [hasCome, setHasCome] = useState(until);
  if (until && !hasCome) setHasCome(true);
  return hasCome || until;
}

/** Ends a moment later, when what has just come has taken its place. */
function useLongerHold(hasCome: boolean): boolean {
  const [held, setHeld] = useState(!hasCome);
  useEffect(() => {
    if (!held) return;
    const timer = setTimeout(() => setHeld(false), hasCome ? 0 : LONGEST_HOLD_MS);
    return () => clearTimeout(timer);
  }, [held, hasCome]);
  return held;
}

type HeldBackProps = {
  /** It is known what belongs here: nothing will push the rest away. */
  until: boolean;
  /** Shown meanwhile. */
  outline: ReactNode;
  children: ReactNode;
};

/**
 * A part of a page that is drawn and loads, but waits to be shown for the few answers that decide
 * where everything stands. Once shown it stays.
 */
export function HeldBack({ until, outline, children }: HeldBackProps) {
  const heldAbove = useHeldBack();
  const waits = useLongerHold(useHasCome(until));
  // The first frame has the outline alone: what stands behind it is drawn right after.
  const firstFrameStands = useDeferredValue(true, !waits);
  // The answers may come before that is drawn; without the outline the page would be empty.
  const held = waits || !firstFrameStands;
  return (
    <>
      {held && (
        <View
          // What stood above may just have left: the outline does not follow it, it stands anew.
          key={`${until}`}
          style={styles.outline}
          aria-hidden
          importantForAccessibility="no-hide-descendants"
          testID="held-back"
        >
          <View style={styles.over}>{outline}</View>
        </View>
      )}
      <View
        style={held && styles.unseen}
        pointerEvents={held ? 'none' : 'auto'}
        importantForAccessibility={held ? 'no-hide-descendants' : 'auto'}
        accessibilityElementsHidden={held}
        aria-hidden={held || undefined}
      >
        <HeldBackContext value={held || heldAbove}>{firstFrameStands && children}</HeldBackContext>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  // Lies over the room of what waits. On a phone only what is placed freely is higher than its parent.
  outline: { height: 0, zIndex: 1 },
  over: { position: 'absolute', top: 0, start: 0, end: 0 },
});
