import { useEffect, useState } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import { usersApi } from '@/core/api/usersApi';
import type { FreelancerProfile } from '@/core/records/account';
import type { Job } from '@/core/records/projects';
import { MIN_SUGGEST_LENGTH } from './useServiceSuggestions';

const TYPING_PAUSE_MS = 300;

type Found = {
  sellers: FreelancerProfile[];
  projects: Job[];
  /** The text that both lists answer. */
  answers: string;
  failed: boolean;
};

const NOTHING: Found = { sellers: [], projects: [], answers: '', failed: false };

/** Sellers and projects that fit the typed text, asked for once typing pauses. */
export function useOtherSuggestions(text: string, enabled: boolean) {
  const typed = text.trim();
  const asks = enabled && typed.length >= MIN_SUGGEST_LENGTH;
  const [found, setFound] = useState(NOTHING);

  useEffect(() => {
    if (!asks) {
      setFound(NOTHING);
      return;
    }
    let isCurrent = true;
    const take = (changes: Partial<Found>) => {
      if (isCurrent) setFound((held) => ({ ...held, ...changes }));
    };
    const pause = setTimeout(async () => {
      take({ failed: false });
      await Promise.all([
        usersApi.suggestSellers(typed).then(
          (sellers) => take({ sellers }),
          () => take({ sellers: [], failed: true }),
        ),
        jobsApi.suggestProjects(typed).then(
          (projects) => take({ projects }),
          () => take({ projects: [], failed: true }),
        ),
      ]);
      take({ answers: typed });
    }, TYPING_PAUSE_MS);
    return () => {
      isCurrent = false;
      clearTimeout(pause);
    };
  }, [asks, typed]);

  return { ...found, loading: asks && found.answers !== typed };
}
