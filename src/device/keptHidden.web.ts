import type { ViewStyle } from 'react-native';

/**
 * Here a screen without display would lose its layout: its lists would measure themselves anew, and
 * the browser would build the whole page again at each return.
 */
export const keptHidden = { contentVisibility: 'hidden' } as ViewStyle;
