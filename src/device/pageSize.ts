import { useWindowDimensions } from 'react-native';

/** In points; an unfolded phone has less. */
const TABLET_WIDTH = 720;
/** On tablets pages are no wider, and stand in the middle. */
const TABLET_PAGE_WIDTH = 640;

/** The room that the app's pages have; a sheet or a full screen picture has the whole window. */
export function usePageSize() {
  const { width, height } = useWindowDimensions();
  return { width: width < TABLET_WIDTH ? width : TABLET_PAGE_WIDTH, height };
}
