import type { FlatList, HostInstance, ScrollView } from 'react-native';
import { measureInContent } from '@/device/keyboard';

export type Scroller = ScrollView | FlatList;

export function scrollDownTo(scroller: Scroller | null, y: number, animated: boolean): void {
  if (scroller && 'scrollToOffset' in scroller) scroller.scrollToOffset({ offset: y, animated });
  else scroller?.scrollTo({ y, animated });
}

function scrolledContent(scroller: Scroller | null): HostInstance | null {
  const view = scroller && 'getScrollResponder' in scroller ? scroller.getScrollResponder() : null;
  const scrollView = (view ?? scroller) as { getInnerViewRef?: () => HostInstance | null } | null;
  return scrollView?.getInnerViewRef?.() ?? null;
}

/** Where a view lies inside the scrolled content; null when it can't be measured. */
export async function placeInScroller(view: HostInstance, scroller: Scroller | null) {
  const content = scrolledContent(scroller);
  return content && measureInContent(view, content);
}
