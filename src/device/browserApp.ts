import { requireOptionalNativeModule } from 'expo';
import { openOnce } from './openOnce';

export type BrowserApp = {
  /** Opens the address in a browser, even when this app claims it. */
  openInBrowser(url: string): Promise<void>;
};

export function browserApp(): BrowserApp | null {
  const native = requireOptionalNativeModule<BrowserApp>('NuvelBrowser');
  return native && { openInBrowser: (url) => openOnce(url, () => native.openInBrowser(url)) };
}
