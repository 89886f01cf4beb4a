import { Share } from 'react-native';
import { appState, onAppState } from './appState';

export type ShareContent = { message: string; title?: string };

/** When the sheet never covers the app, sharing counts as over after this long. */
const SHEET_OPENS_WITHIN_MS = 1500;

let open: Promise<void> | null = null;

/**
 * Resolves when the user is back in the app; rejects when the sheet can't open. A second tap, before
 * the first one's sheet covers the app, opens no other.
 */
export function share(content: ShareContent): Promise<void> {
  open ??= showSheet(content).finally(() => {
    open = null;
  });
  return open;
}

async function showSheet({ message, title }: ShareContent): Promise<void> {
  await Share.share({ message, title }, { dialogTitle: title });
  await backInApp();
}

// Android answers as soon as the sheet opens, which sends the app to the background.
function backInApp(): Promise<void> {
  return new Promise((resolve) => {
    let away = appState() !== 'active';
    const finish = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    const stop = onAppState((state) => {
      if (state !== 'active') away = true;
      else if (away) finish();
    });
    const timer = setTimeout(() => {
      if (!away) finish();
    }, SHEET_OPENS_WITHIN_MS);
  });
}
