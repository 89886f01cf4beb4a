import type { ViewStyle } from 'react-native';

/**
 * For a screen that stays mounted, and is neither drawn nor touched until it is shown again. The
 * phone finds what a finger touches by place alone, also among what is not drawn.
 */
export const keptHidden: ViewStyle = { display: 'none', pointerEvents: 'none' };
