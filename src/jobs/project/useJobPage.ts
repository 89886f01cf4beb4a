import { useEffect } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { showInJobList } from '../browse/shownJobList';
import { useJob } from '../jobRead';

/** A project as its page shows it. */
export function useJobPage(id: string) {
  const userId = useAuthStore((state) => (state.isAuthenticated ? state.user?.id : undefined));
  const { value: job, ...read } = useJob(id);
  useEffect(() => {
    if (job) showInJobList(job);
  }, [job]);
  return { job, isOwner: !!job?.client && job.client.id === userId, ...read };
}
