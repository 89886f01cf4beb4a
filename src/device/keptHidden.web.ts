import type { ViewStyle } from 'react-native';

/**
 * Here a screen without display would lose its layout: its lists would measure themselves anew, and
 * the browser would build the whole page again at each return. It lies below the others, where no tap
 * reaches it; a style that its content inherits, such as for taps, would cost a look at all of that.
 */
export const keptHidden = { contentVisibility: 'hidden', zIndex: -1 } as ViewStyle;
