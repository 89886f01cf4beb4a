import { Appearance } from 'react-native';

export type Scheme = 'light' | 'dark';

/** What the phone shows now; light when it doesn't say. */
export function systemScheme(): Scheme {
  return Appearance.getColorScheme() === 'dark' ? 'dark' : 'light';
}

export function onSystemScheme(listener: (scheme: Scheme) => void): () => void {
  const subscription = Appearance.addChangeListener(({ colorScheme }) =>
    listener(colorScheme === 'dark' ? 'dark' : 'light'),
  );
  return () => subscription.remove();
}

/** Makes the phone's own dialogs and controls follow the app; null gives them back to the phone. */
export function overrideScheme(mode: Scheme | null): void {
  Appearance.setColorScheme(mode ?? 'unspecified');
}
