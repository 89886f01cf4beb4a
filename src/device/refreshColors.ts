import { createContext } from 'react';
import type { RefreshControlProps } from 'react-native';

/** Of the disc that turns while a page is pulled; a phone's own is white in the dark, too. */
export const RefreshColors = createContext<
  Pick<RefreshControlProps, 'colors' | 'progressBackgroundColor'>
>({});
