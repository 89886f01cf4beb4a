import { useWindowDimensions } from 'react-native';

/** On tablets pages are no wider, and stand in the middle; an unfolded phone is filled. */
export const MOST_PAGE_WIDTH = 720;

/** The room that the app's pages have; a sheet or a full screen picture has the whole window. */
export function usePageSize() {
  const { width, height } = useWindowDimensions();
  return { width: Math.min(width, MOST_PAGE_WIDTH), height };
}
