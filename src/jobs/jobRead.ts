import { jobsApi } from '@/core/api/jobsApi';
import { changeRead, type ServerRead, useServerRead } from '@/core/reads/serverRead';
import type { Job } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';

/** Guests are told less: what they read is not what the same person reads once signed in. */
const jobKey = (id: string, signedIn: boolean) => `${signedIn ? 'job' : 'job-for-guest'}/${id}`;

/** One project, shared by its page and by all that acts on it: what one writes, the others show. */
export function useJob(id: string): ServerRead<Job> {
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  return useServerRead<Job>(jobKey(id, signedIn), { ask: () => jobsApi.getById(id) });
}

/** The way to write to a project, handed down from what reads it. */
export type WriteJob = ServerRead<Job>['write'];

/** From elsewhere, without asking the server. */
export function changeJob(id: string, update: (held: Job) => Job): void {
  changeRead(jobKey(id, useAuthStore.getState().isAuthenticated), update);
}
