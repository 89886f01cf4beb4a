import { useEffect } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { onAppState } from '@/device/appState';
import { InsetsProvider } from '@/device/insets';
import { onLink } from '@/device/links';
import { PhoneFrame } from '@/device/PhoneFrame';
import { returnToCameraChat } from '@/files/cameraChat';
import { restoreAfterLocaleReload } from '@/ui/language/localeSwitch';
import { ThemeProvider } from '@/ui/theme';
import { applyForcedUpdateAfterAbsence } from './forcedUpdate';
import { handleUrl, openInitialUrl } from './incomingLinks';
import { repairLanguage } from './languageRepair';
import { ThemedRoot } from './ThemedRoot';

function startUp(): () => void {
  void useAuthStore.getState().initialize();
  const restored = restoreAfterLocaleReload();
  repairLanguage(restored).catch(() => {});
  void openInitialUrl(restored, handleUrl);
  void returnToCameraChat();
  const stopLinks = onLink(handleUrl);

  let awaySince: number | null = null;
  const stopAppState = onAppState((state) => {
    if (state === 'background') awaySince ??= Date.now();
    if (state !== 'active') return;
    const msAway = awaySince === null ? 0 : Date.now() - awaySince;
    awaySince = null;
    applyForcedUpdateAfterAbsence(msAway);
  });
  return () => {
    stopLinks();
    stopAppState();
  };
}

export function AppRoot() {
  const isLoading = useAuthStore((state) => state.isLoading);
  useEffect(startUp, []);
  return (
    <InsetsProvider>
      <PhoneFrame>
        <ThemeProvider>
          <ThemedRoot isLoading={isLoading} />
        </ThemeProvider>
      </PhoneFrame>
    </InsetsProvider>
  );
}
