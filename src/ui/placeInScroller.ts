import type { FlatList, HostInstance, ScrollView } from 'react-native';

export type Scroller = ScrollView | FlatList;

function scrolledContent(scroller: Scroller | null): HostInstance | null {
  const view = scroller && 'getScrollResponder' in scroller ? scroller.getScrollResponder() : null;
  const scrollView = (view ?? scroller) as { getInnerViewRef?: () => HostInstance | null } | null;
  return scrollView?.getInnerViewRef?.() ?? null;
}

/** Where a view lies inside the scrolled content; null when it can't be measured. */
export function placeInScroller(
  view: HostInstance,
  scroller: Scroller | null,
): Promise<{ top: number; height: number } | null> {
  const content = scrolledContent(scroller);
  return new Promise((resolve) => {
    if (!content) return resolve(null);
    view.measureLayout(
      content,
      (_left, top, _width, height) => resolve({ top, height }),
      () => resolve(null),
    );
  });
}
