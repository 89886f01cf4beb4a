import { Linking } from 'react-native';
import { arrivals } from './arrivals';

/** The link that brought the app to the front, unless it was taken before. */
export function takeLink(): string | null {
  return arrivals().takeLink();
}

/** Links that arrive while the app runs; gives the remover. */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', () => {
    const url = takeLink();
    if (url !== null) listener(url);
  });
  return () => subscription.remove();
}
