import { requireOptionalNativeModule } from 'expo';

export type BrowserApp = {
  /** Opens the address in a browser, even when this app claims it. */
  openInBrowser(url: string): Promise<void>;
};

export function browserApp(): BrowserApp | null {
  return requireOptionalNativeModule<BrowserApp>('NuvelBrowser');
}
