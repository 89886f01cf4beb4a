import { useEffect, useEffectEvent, useRef } from 'react';
import { useNavStore } from '@/core/navigation';
import { useTabVisible } from '@/core/tabPlace';
import { SheetWindow, type SheetWindowProps } from '@/device/SheetWindow';
import { ReadingPlace } from './readingPlace';

/** For all windows above a screen. */
export type GivingWay = {
  /**
   * Takes the place of `onClose` where nobody closes the window, but a notification or a link leads to
   * the screen below.
   */
  onGiveWay?: () => void;
};

/**
 * A window of a screen: it shows only while the screen's tab does, and is there again on return.
 * Its content is drawn anew then, so whatever must last (typed text, a choice) is state of the
 * component that draws the window, or of one above it.
 */
export function ScreenWindow({
  visible,
  onGiveWay,
  children,
  ...window
}: SheetWindowProps & GivingWay) {
  const isShown = useTabVisible() && visible;
  const timesCalled = useNavStore((state) => state.timesCalled);
  const seen = useRef(timesCalled);
  const giveWay = useEffectEvent(() => isShown && (onGiveWay ?? window.onClose)());
  // Who follows a notification to the screen below wants to see that one.
  useEffect(() => {
    if (seen.current === timesCalled) return;
    seen.current = timesCalled;
    giveWay();
  }, [timesCalled]);
  return (
    <SheetWindow {...window} visible={isShown}>
      <ReadingPlace covered={false}>{children}</ReadingPlace>
    </SheetWindow>
  );
}
