import '@/shell/startTime';
// Counts from here, not from the first request, which somebody signing in sends late.
import '@/core/api/bootWindow';
// Live reload and parts of the code that load later hang on it.
import 'expo';
import { AppRegistry } from 'react-native';
import { loadFonts } from '@/device/fonts';
import { preloadRooms } from '@/home/keptRooms';
import { preloadSavedContent } from '@/home/savedRails';
import { registerBackgroundMessageHandler } from '@/notifications/backgroundMessages';
import { galleryRoot } from '@/ui/gallery/galleryRoot';
import { preloadThemePreference } from '@/ui/themePreference';

// Without them the texts stand in the system's own face.
loadFonts().catch(() => {});
preloadThemePreference();
preloadSavedContent();
preloadRooms();

// The root is loaded only now, so that the reads above are on their way before it.
const { makeRoot } = require('@/shell/wrappedRoot') as typeof import('@/shell/wrappedRoot');
const Root = galleryRoot() ?? makeRoot();
registerBackgroundMessageHandler(async () => {
  const { recordHeadlessStart } = await import('@/shell/codeUpdates/launchRecord');
  await recordHeadlessStart();
});

/** Installed apps ask for the root by this name, also in newer code that they fetch: it never changes. */
const ROOT_NAME = 'zuzevizuvev';
AppRegistry.registerComponent(ROOT_NAME, () => Root);
if (typeof document !== 'undefined') {
  AppRegistry.runApplication(ROOT_NAME, { rootTag: document.getElementById('root') });
}
