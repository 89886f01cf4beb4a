import { requireOptionalNativeModule } from 'expo';

export type StoreUpdateInfo = {
  installer: string;
  /** "available", "in_progress" or another text: no update. */
  availability: string;
  /** "pending", "downloading", "downloaded" or another text: no download. */
  installStatus: string;
  immediateAllowed: boolean;
  flexibleAllowed: boolean;
  stalenessDays?: number | null;
};

export type StoreUpdateMode = 'immediate' | 'flexible';

export type StoreInstallStatus = {
  installStatus: string;
  bytesDownloaded: number;
  totalBytesToDownload: number;
  errorCode: number;
};

export type StoreUpdate = {
  checkUpdate(): Promise<StoreUpdateInfo>;
  /** "accepted" when the flow started. */
  startUpdate(mode: StoreUpdateMode): Promise<string>;
  /** Installs what was downloaded and starts the app anew. */
  completeUpdate(): Promise<boolean>;
  onInstallStatus(listener: (status: StoreInstallStatus) => void): () => void;
};

type InAppUpdateModule = Omit<StoreUpdate, 'onInstallStatus'> & {
  addListener(
    event: 'NuvelInAppUpdateStatus',
    listener: (status: StoreInstallStatus) => void,
  ): { remove(): void };
};

/** The Play store's update service; null in a build without it. */
export function storeUpdate(): StoreUpdate | null {
  const play = requireOptionalNativeModule<InAppUpdateModule>('NuvelInAppUpdate');
  if (!play) return null;
  return {
    checkUpdate: () => play.checkUpdate(),
    startUpdate: (mode) => play.startUpdate(mode),
    completeUpdate: () => play.completeUpdate(),
    onInstallStatus(listener) {
      const subscription = play.addListener('NuvelInAppUpdateStatus', listener);
      return () => subscription.remove();
    },
  };
}
