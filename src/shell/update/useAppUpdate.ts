import { useEffect, useRef, useState } from 'react';
import { mayLoseCodes } from '@/account/twoFactorSetup';
import { listenAppForeground } from '@/core/appForeground';
import { deviceValue } from '@/device/deviceValue';
import { openAddress } from '@/device/openAddress';
import { useSingleRun } from '@/ui/useSingleRun';
import { type AppRelease, fetchAppRelease, type ServerState, updateState } from './appRelease';
import {
  checkPlayUpdate,
  completePlayUpdate,
  markPromptedThisSession,
  onPlayInstallStatus,
  type PlayUpdateInfo,
  startPlayUpdate,
  wasPromptedThisSession,
} from './playUpdate';
import { bannerButtonAction, decideUpdateAction } from './updateRules';

const SNOOZE_MS = 7 * 24 * 60 * 60 * 1000;

const snoozedAt = (version: string) => deviceValue(`update_banner_dismissed:${version}`, Number);

async function isSnoozed(version: string): Promise<boolean> {
  const dismissedAt = await snoozedAt(version).read();
  return !!dismissedAt && Date.now() - dismissedAt < SNOOZE_MS;
}

type Download = { phase: 'idle' | 'downloading' | 'downloaded'; progress: number | null };

export function useAppUpdate() {
  const [offer, setOffer] = useState<{ release: AppRelease; server: ServerState } | null>(null);
  const [putOff, setPutOff] = useState(true);
  const [play, setPlay] = useState<PlayUpdateInfo | null>(null);
  const [download, setDownload] = useState<Download>({ phase: 'idle', progress: null });
  const [restartPutOff, setRestartPutOff] = useState(false);
  const [, runUpdate] = useSingleRun();
  const serverState = useRef<ServerState>('none');

  useEffect(() => {
    let mounted = true;
    const setPhase = (phase: Download['phase']) => {
      if (mounted) setDownload((held) => ({ ...held, phase }));
    };

    async function actOn(info: PlayUpdateInfo | null): Promise<void> {
      const action = decideUpdateAction({
        server: serverState.current,
        play: info,
        promptedThisSession: wasPromptedThisSession(),
      });
      if (action === 'restart_ready') setPhase('downloaded');
      if (action === 'downloading') setPhase('downloading');
      if (action === 'resume_immediate') await startPlayUpdate('immediate');
      if (action === 'immediate' || action === 'flexible') {
        markPromptedThisSession();
        const outcome = await startPlayUpdate(action);
        if (outcome === 'accepted' && action === 'flexible') setPhase('downloading');
      }
    }

    async function firstCheck(): Promise<void> {
      const [release, info] = await Promise.all([fetchAppRelease(), checkPlayUpdate()]);
      if (!mounted) return;
      const server = updateState(release);
      serverState.current = server;
      setPlay(info);
      await actOn(info);
      if (!release || server === 'none') return;
      const snoozed =
        server === 'available' && !!release.latest && (await isSnoozed(release.latest));
      if (!mounted) return;
      setOffer({ release, server });
      setPutOff(snoozed);
    }

    const stopStatus = onPlayInstallStatus((status) => {
      if (!mounted) return;
      if (status.installStatus === 'downloaded') setPhase('downloaded');
      else if (['downloading', 'pending'].includes(status.installStatus)) {
        const { bytesDownloaded: done, totalBytesToDownload: total } = status;
        const progress = total > 0 ? Math.round((done / total) * 100) : null;
        setDownload({ phase: 'downloading', progress });
      } else if (['failed', 'canceled', 'installed'].includes(status.installStatus)) {
        setDownload({ phase: 'idle', progress: null });
      }
    });
    const stopForeground = listenAppForeground(async () => {
      const info = await checkPlayUpdate();
      if (!mounted) return;
      setPlay(info);
      await actOn(info);
    });
    void firstCheck();
    return () => {
      mounted = false;
      stopStatus();
      stopForeground();
    };
  }, []);

  async function update(): Promise<void> {
    if (!offer) return;
    const openStore = () => openAddress(offer.release.store_url).catch(() => {});
    const action = bannerButtonAction(offer.server, play);
    if (action === 'store') return openStore();
    const outcome = await startPlayUpdate(action);
    if (outcome === 'accepted' && action === 'flexible') {
      setDownload({ phase: 'downloading', progress: null });
    }
    if (outcome === 'failed' || outcome === 'not_started') await openStore();
  }

  function later(): void {
    setPutOff(true);
    const latest = offer?.release.latest;
    if (latest) void snoozedAt(latest).write(Date.now());
  }

  return {
    offer: offer && !(offer.server === 'available' && putOff) ? offer : null,
    download,
    showRestart: download.phase === 'downloaded' && !restartPutOff,
    update: () => void runUpdate(update),
    later,
    restart: async () => {
      if (await mayLoseCodes()) await completePlayUpdate();
    },
    restartLater: () => setRestartPutOff(true),
  };
}
