import type { TextStyle } from 'react-native';

/** The browser's fields keep their height unless they are told. */
export const growingField = { fieldSizing: 'content' } as TextStyle;
