import type { HostInstance } from 'react-native';
import { moveReaderTo } from '@/device/readerPlace';
import { placeInScroller, type Scroller, scrollDownTo } from './placeInScroller';
import { spacing } from './tokens';

/** Leads to a part of the page by its title: eyes and a screen reader alike. */
export async function leadTo(title: HostInstance | null, scroller: Scroller | null): Promise<void> {
  const place = title && (await placeInScroller(title, scroller));
  if (!place) return;
  scrollDownTo(scroller, Math.max(0, place.top - spacing[4]), true);
  moveReaderTo(title);
}
