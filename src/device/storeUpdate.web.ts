import { choose } from './browserDialog';
import { isRtl } from './direction';
import { deviceSwitch } from './sandboxBuild';
import type { StoreInstallStatus, StoreUpdate } from './storeUpdate';

const DOWNLOAD_BYTES = 24_000_000;
const DOWNLOAD_STEPS = 4;
const DOWNLOAD_STEP_MS = 400;
const NETWORK_ERROR = -6;

const listeners = new Set<(status: StoreInstallStatus) => void>();
let installStatus = 'unknown';

function report(status: string, bytesDownloaded: number, errorCode = 0): void {
  installStatus = status;
  const event = {
    installStatus,
    bytesDownloaded,
    totalBytesToDownload: DOWNLOAD_BYTES,
    errorCode,
  };
  for (const listener of listeners) listener(event);
}

function download(step: number): void {
  const done = step === DOWNLOAD_STEPS;
  report(done ? 'downloaded' : 'downloading', (DOWNLOAD_BYTES * step) / DOWNLOAD_STEPS);
  if (!done) setTimeout(download, DOWNLOAD_STEP_MS, step + 1);
}

/** The Play store's part, for trying out an update that a browser never has. */
export function storeUpdate(): StoreUpdate | null {
  const given = deviceSwitch().storeUpdate;
  if (!given) return null;
  return {
    checkUpdate: async () => ({
      installer: 'com.android.vending',
      availability: 'available',
      installStatus,
      immediateAllowed: true,
      flexibleAllowed: true,
      ...given,
    }),
    async startUpdate(mode) {
      const outcome = await choose({
        title: isRtl ? 'تحديث نوفيل من المتجر' : 'Update Nuvel from the store',
        text: isRtl ? '٢٤ ميغابايت' : '24 MB',
        choices: [
          { label: isRtl ? 'تحديث' : 'Update', value: 'accepted' },
          { label: isRtl ? 'انقطاع التنزيل' : 'The download breaks off', value: 'broken' },
          { label: isRtl ? 'خطأ في المتجر' : 'The store fails', value: 'failed' },
        ],
        closeLabel: isRtl ? 'لا، شكراً' : 'No, thanks',
      });
      if (outcome === 'broken') {
        setTimeout(report, DOWNLOAD_STEP_MS, 'failed', 0, NETWORK_ERROR);
        return 'accepted';
      }
      if (outcome === 'accepted') {
        if (mode === 'immediate') location.reload();
        else download(0);
      }
      return outcome ?? 'canceled';
    },
    async completeUpdate() {
      location.reload();
      return true;
    },
    onInstallStatus(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
