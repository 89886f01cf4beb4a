import { useTabVisible } from '@/core/tabPlace';
import { SheetWindow, type SheetWindowProps } from '@/device/SheetWindow';
import { ReadingPlace } from './readingPlace';

/**
 * A window of a screen: it shows only while the screen's tab does, and is there again on return.
 * Its content is drawn anew then, so whatever must last (typed text, a choice) is state of the
 * component that draws the window, or of one above it.
 */
export function ScreenWindow({ visible, children, ...window }: SheetWindowProps) {
  const tabVisible = useTabVisible();
  return (
    <SheetWindow {...window} visible={visible && tabVisible}>
      <ReadingPlace covered={false}>{children}</ReadingPlace>
    </SheetWindow>
  );
}
