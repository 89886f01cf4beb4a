import type { HotUpdaterResolver } from '@hot-updater/react-native';
import type { ComponentType } from 'react';
import { TurboModuleRegistry } from 'react-native';

/** Where updates come from: the client's own source, or one made around it. */
export type CodeUpdateSource = HotUpdaterResolver;

export type CodeLaunch = {
  /** "RECOVERED" when this start went back from a bundle that had failed. */
  status: string;
  crashedBundleId?: string;
};

export type CodeUpdateOptions = {
  source: CodeUpdateSource;
  onCompleted: (result: { forced: boolean }) => void;
  onError: (error: unknown) => void;
  onReady: (launch: CodeLaunch) => void;
};

/** Without the phone's side of it the client can't even be loaded. */
const clientIsThere = () => TurboModuleRegistry.get('HotUpdater') != null;

function library() {
  return require('@hot-updater/react-native') as typeof import('@hot-updater/react-native');
}

/** Only release builds can replace their code. */
export const codeUpdatesPossible: boolean = !__DEV__;

/** Without the key that proves who made a bundle, none is taken. */
export function defaultCodeUpdateSource(baseUrl: string): CodeUpdateSource {
  if (!process.env.EXPO_PUBLIC_CODE_UPDATE_KEY || !clientIsThere()) {
    return { checkUpdate: async () => null };
  }
  return library().createDefaultResolver(baseUrl);
}

export function wrapWithCodeUpdates<P extends object>(
  Component: ComponentType<P>,
  options: CodeUpdateOptions,
): ComponentType<P> {
  if (!clientIsThere()) return Component;
  return library().HotUpdater.wrap({
    resolver: options.source,
    updateStrategy: 'fingerprint',
    reloadOnForceUpdate: false,
    onUpdateProcessCompleted: (result) =>
      options.onCompleted({ forced: result.shouldForceUpdate === true }),
    onError: options.onError,
    onNotifyAppReady: options.onReady,
  })(Component);
}

/** Starts the app's code anew, on the newest bundle that is ready. */
export function reloadCode(): Promise<void> {
  return library().HotUpdater.reload();
}

export function runningBundleId(): string {
  return library().HotUpdater.getBundleId();
}

export function builtInBundleId(): string {
  return library().HotUpdater.getMinBundleId();
}

export function codeFingerprint(): string | null {
  return library().HotUpdater.getFingerprintHash();
}

export function codeChannel(): string {
  return library().HotUpdater.getChannel();
}

/** Ids of the bundles that were rolled back. */
export function crashHistory(): string[] {
  return library().HotUpdater.getCrashHistory();
}

export function clearCrashHistory(): boolean {
  return library().HotUpdater.clearCrashHistory();
}
