import { showAppSettings } from './appSettingsSheet';
import { openOnce } from './openOnce';
import { deviceSwitch, isSandboxBuild } from './sandboxBuild';

/** Where a test finds the last address that left the app. */
const LAST_OPENED_KEY = 'nuvel-sandbox.opened';

function noteOpened(url: string): void {
  if (isSandboxBuild) localStorage.setItem(LAST_OPENED_KEY, url);
}

// "noopener" would give no window to steer, so the way back is cut by hand.
function openWindow(url: string): Window {
  const opened = window.open(url, '_blank');
  if (!opened) throw new Error('The browser kept the window closed');
  opened.opener = null;
  return opened;
}

export function openAddress(url: string): Promise<void> {
  return openOnce(url, () => leaveFor(url));
}

async function leaveFor(url: string): Promise<void> {
  if (/^mailto:/i.test(url)) {
    noteOpened(url);
    window.location.href = url;
    return;
  }
  // Its key is a secret, which stays out of the page's storage.
  if (/^otpauth:/i.test(url) && deviceSwitch().authenticatorApp) return;
  // Apps that would take other addresses live on phones.
  if (!/^https?:/i.test(url)) throw new Error(`No app here opens ${url}`);
  openWindow(url);
  noteOpened(url);
}

/** The window opens in the press, as a browser allows it only there, and learns its address later. */
export async function openWhenKnown(address: Promise<string>): Promise<void> {
  const opened = openWindow('');
  try {
    const url = await address;
    if (!/^https?:/i.test(url)) throw new Error(`No app here opens ${url}`);
    opened.location.replace(url);
    noteOpened(url);
  } catch (error) {
    opened.close();
    throw error;
  }
}

export function openAppSettings(): Promise<void> {
  return showAppSettings();
}
