import { onSessionEnd } from '@/core/personalMemory';
import type { Job } from '@/core/records/projects';

/** What came of it: the project as it is now, and whether it was under review before. */
export type SentProject = { job: Job; wasUnderReview: boolean };

const running = new Map<string, Promise<SentProject>>();
onSessionEnd(() => running.clear());

/** A form's project on its way to the server, also when another screen had sent it. */
export const runningSend = (formKey: string) => running.get(formKey);

/** Sends a form's project; while it is on its way a further press joins it. */
export function sendOnce(formKey: string, send: () => Promise<SentProject>): Promise<SentProject> {
  const known = running.get(formKey);
  if (known) return known;
  const work = send().finally(() => running.delete(formKey));
  running.set(formKey, work);
  return work;
}
