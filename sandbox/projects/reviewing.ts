/** What the reviewers decide on a held project. */
import { oneOf, optional, read, text } from '../fields';
import { jobs } from '../marketplace';
import { notFound } from '../refusals';
import type { World } from '../world';
import { tellAbout } from './notices';
import { publish } from './posting';
import { notNow } from './standing';
import { jobView } from './views';

export function reviewJob(world: World, body: unknown) {
  const input = read(body, {
    job: text({ min: 1 }),
    decision: oneOf('approve', 'request_edits'),
    message_ar: optional(text({ max: 1000 })),
    message_en: optional(text({ max: 1000 })),
  });
  const job = jobs(world).get(input.job);
  if (!job) throw notFound();
  if (job.status !== 'pending_review') throw notNow();
  if (input.decision === 'approve') {
    publish(world, job);
    tellAbout(world, job, 'approved', [job.client_id]);
  } else {
    job.changes_requested = {
      message_ar: input.message_ar ?? 'وضّح ما تريد استلامه، واحذف معلومات الاتصال.',
      message_en:
        input.message_en ?? 'Say what you want to receive, and leave out contact details.',
    };
    tellAbout(world, job, 'edits_requested', [job.client_id]);
  }
  return jobView(world, job, null);
}
