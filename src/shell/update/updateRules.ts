import type { ServerState } from './appRelease';
import { isPlayInstall, type PlayUpdateInfo } from './playUpdate';

/** Age at which an update that the server does not ask for is still fetched in the background. */
const PLAY_STALENESS_DAYS = 7;

export type UpdateAction =
  'banner' | 'restart_ready' | 'downloading' | 'resume_immediate' | 'immediate' | 'flexible';

type Situation = {
  server: ServerState;
  play: PlayUpdateInfo | null;
  promptedThisSession: boolean;
};

/** What the app does by itself when it learns of an update. */
export function decideUpdateAction({ server, play, promptedThisSession }: Situation): UpdateAction {
  if (!play || !isPlayInstall(play)) return 'banner';
  if (play.installStatus === 'downloaded') return 'restart_ready';
  if (['downloading', 'pending'].includes(play.installStatus)) return 'downloading';
  if (play.availability === 'in_progress') {
    return server === 'required' ? 'resume_immediate' : 'banner';
  }
  if (play.availability !== 'available' || promptedThisSession) return 'banner';
  if (server === 'required' && play.immediateAllowed) return 'immediate';
  if (server === 'none' && (play.stalenessDays ?? 0) < PLAY_STALENESS_DAYS) return 'banner';
  return play.flexibleAllowed ? 'flexible' : 'banner';
}

/** What the "Update" button does. */
export function bannerButtonAction(
  server: ServerState,
  play: PlayUpdateInfo | null,
): 'store' | 'flexible' | 'immediate' {
  if (!play || !isPlayInstall(play) || play.availability !== 'available') return 'store';
  if (server === 'required' && play.immediateAllowed) return 'immediate';
  return play.flexibleAllowed ? 'flexible' : 'store';
}
