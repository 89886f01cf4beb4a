import type { BrowserApp } from './browserApp';
import { openAddress } from './openAddress';
import { deviceSwitch } from './sandboxBuild';

export function browserApp(): BrowserApp | null {
  const state = deviceSwitch().browserApp;
  if (!state) return null;
  return {
    openInBrowser: (url) =>
      state === 'fails'
        ? Promise.reject(new Error('No browser took the address'))
        : openAddress(url),
  };
}
