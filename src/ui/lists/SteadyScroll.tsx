import { cloneElement, type ReactElement, useState } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { createRowNames } from './rowNames';

/**
 * The list's head counts, too: whoever sees it sees what comes in below it. Without one that is who
 * has hardly scrolled.
 */
const KEPT_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 24 };

/**
 * The scroller of a list whose rows come and move by themselves: what is read stays under the
 * reader's hand. The phone and the browser hold on to the first row in sight, wherever that goes. So
 * a row that has been moved past others is a new one to them, and takes nobody along.
 */
function SteadyScroll({ children, ...scroller }: ScrollViewProps) {
  const [nameRows] = useState(createRowNames);
  const rows = children as ReactElement[];
  const names = nameRows(rows.map(({ key }) => key ?? ''));
  return (
    <ScrollView
      {...scroller}
      // A phone leaves out moves that follow the last told one too soon: a fling's end would be missing,
      // and with it the list's next page.
      onMomentumScrollEnd={(event) => {
        scroller.onScroll?.(event);
        scroller.onMomentumScrollEnd?.(event);
      }}
      maintainVisibleContentPosition={KEPT_PLACE}
    >
      {rows.map((row, index) =>
        names[index] === row.key ? row : cloneElement(row, { key: names[index] }),
      )}
    </ScrollView>
  );
}

/** For a list's `renderScrollComponent`; the list adds its rows itself. */
export const steadyScroll = (scroller: ScrollViewProps): ReactElement<ScrollViewProps> => (
  <SteadyScroll {...scroller} />
);
