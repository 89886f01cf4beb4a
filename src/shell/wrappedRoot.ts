import type { ComponentType } from 'react';
import { Platform } from 'react-native';
import { getApiBaseUrl } from '@/core/api/client';
import { initCrashReporting } from '@/core/crashReports';
import { codeUpdatesPossible, wrapWithCodeUpdates } from '@/device/codeUpdates';
import { wrapRoot } from '@/device/crashClient';
import { AppRoot } from './AppRoot';
import { installAlertDefaults } from './alertDefaults';
import {
  createOtaResolver,
  otaActive,
  reportOtaError,
  reportOtaLaunch,
  tagOtaBuild,
} from './codeUpdates/updateReports';
import { noteForcedUpdateReady } from './forcedUpdate';
import { installScreenTracing } from './screenTracing';
import { wireSession } from './sessionWiring';
import { afterHomeDrawn } from './state/homeDrawn';

/** Everything that must stand before the first drawing, in order; gives the root component. */
export function makeRoot(): ComponentType {
  // A browser only has them to try out what phones go through.
  const updatesActive = otaActive(__DEV__, Platform.OS) || codeUpdatesPossible;
  wireSession();
  initCrashReporting();
  installScreenTracing();
  // Android answers slowly what runs here. A crash before that names its code by the bundle's own id.
  if (updatesActive) void afterHomeDrawn(0).then(tagOtaBuild);
  installAlertDefaults();
  const root = wrapRoot(AppRoot);
  if (!updatesActive) return root;
  return wrapWithCodeUpdates(root, {
    source: createOtaResolver(`${getApiBaseUrl()}/ota`, () => afterHomeDrawn()),
    onCompleted: noteForcedUpdateReady,
    onError: reportOtaError,
    onReady: reportOtaLaunch,
  });
}
