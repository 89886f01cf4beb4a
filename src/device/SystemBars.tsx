import { StatusBar } from 'react-native';

/** Icons of the status bar: light ones on a dark app. */
export function StatusBarStyle({ dark }: { dark: boolean }) {
  return <StatusBar barStyle={dark ? 'light-content' : 'dark-content'} />;
}
