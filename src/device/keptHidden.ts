import type { ViewStyle } from 'react-native';

/** For a screen that stays mounted, and is neither drawn nor touched until it is shown again. */
export const keptHidden: ViewStyle = { display: 'none' };
