import type { Scheme } from './appearance';

const darkQuery = window.matchMedia('(prefers-color-scheme: dark)');

export function systemScheme(): Scheme {
  return darkQuery.matches ? 'dark' : 'light';
}

export function onSystemScheme(listener: (scheme: Scheme) => void): () => void {
  const tell = () => listener(systemScheme());
  darkQuery.addEventListener('change', tell);
  return () => darkQuery.removeEventListener('change', tell);
}

/** The page's own dialogs, its fields and scroll bars follow the app. */
export function overrideScheme(mode: Scheme | null): void {
  document.documentElement.style.colorScheme = mode ?? '';
}
