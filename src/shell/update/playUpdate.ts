import { distributionChannel, PLAY_STORE_INSTALLER } from '@/core/config';
import { addCrashBreadcrumb } from '@/core/crashReports';
import { restartBetweenRefreshes } from '@/core/session/tokenRefresh';
import { withTimeout } from '@/core/timeout';
import {
  type StoreInstallStatus,
  type StoreUpdateInfo,
  type StoreUpdateMode,
  storeUpdate,
} from '@/device/storeUpdate';

export type PlayUpdateInfo = StoreUpdateInfo;

const PLAY_CHECK_TIMEOUT_MS = 8000;

function leaveBreadcrumb(message: string, error?: unknown): void {
  addCrashBreadcrumb(
    'in-app-update',
    message,
    error === undefined ? undefined : { error: String(error) },
  );
}

export function isPlayInstall(info: PlayUpdateInfo | null): boolean {
  return info?.installer === PLAY_STORE_INSTALLER;
}

export async function checkPlayUpdate(): Promise<PlayUpdateInfo | null> {
  try {
    const play = storeUpdate();
    if (!play || distributionChannel() !== 'play') return null;
    return await withTimeout(play.checkUpdate(), PLAY_CHECK_TIMEOUT_MS, 'play update check');
  } catch (error) {
    leaveBreadcrumb('check failed', error);
    return null;
  }
}

/** "accepted" when the flow started. */
export async function startPlayUpdate(mode: StoreUpdateMode): Promise<string> {
  try {
    const play = storeUpdate();
    if (!play) return 'not_started';
    const outcome = await play.startUpdate(mode);
    if (outcome !== 'accepted') leaveBreadcrumb(`start ${mode}: ${outcome}`);
    return outcome;
  } catch (error) {
    leaveBreadcrumb(`start ${mode} failed`, error);
    return 'failed';
  }
}

/** The store installs what has been downloaded, and restarts the app. */
export async function completePlayUpdate(): Promise<boolean> {
  try {
    await restartBetweenRefreshes(async () => {
      if (!(await storeUpdate()?.completeUpdate())) throw new Error('not installed');
    });
    return true;
  } catch (error) {
    leaveBreadcrumb('complete failed', error);
    return false;
  }
}

export function onPlayInstallStatus(listener: (status: StoreInstallStatus) => void): () => void {
  try {
    const play = storeUpdate();
    if (!play) return () => {};
    return play.onInstallStatus((status) => {
      if (status.installStatus === 'failed') leaveBreadcrumb('download failed', status.errorCode);
      listener(status);
    });
  } catch (error) {
    leaveBreadcrumb('listen failed', error);
    return () => {};
  }
}

let promptedThisSession = false;

export function markPromptedThisSession(): void {
  promptedThisSession = true;
}

export function wasPromptedThisSession(): boolean {
  return promptedThisSession;
}
