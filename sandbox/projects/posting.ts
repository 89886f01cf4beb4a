/** What a buyer does with a project: post it, change it, explain it, delete it. */
import type { FastifyInstance } from 'fastify';
import type { Job, JobAttachment } from '@/core/records/projects';
import { amount, flag, oneOf, optional, read, text } from '../fields';
import { fileAt, receiveUpload, refuseForeignFiles } from '../files';
import { type JobRow, jobs, newJob } from '../marketplace';
import { refuse, refuseField } from '../refusals';
import { type Account, mustBeSignedIn, type World } from '../world';
import {
  budgetWarnings,
  checkCategory,
  checkDelivery,
  duration,
  editedProject,
  findingsIn,
  isHeld,
  LEAST_PRICE_IQD,
  newProject,
} from './brief';
import { posts, refuseOverLimit } from './limits';
import { tellAbout } from './notices';
import { bidsOn, canEdit, isWaiting, notNow, ownJob } from './standing';
import { jobView } from './views';

const thumbOf = (url: string) => url.replace(/\.\w+$/, '_t$&');

/** The files as they were uploaded; the request names them only. */
function filesOf(
  world: World,
  me: Account,
  named: Pick<JobAttachment, 'url' | 'filename'>[],
  before: JobAttachment[] = [],
): JobAttachment[] {
  return named.map(({ url, filename }) => {
    const known = before.find((one) => one.url === url);
    if (known) return known;
    refuseForeignFiles(world, me, [url], { links: false });
    const file = fileAt(world, url);
    const isPicture = file?.mime_type.startsWith('image/');
    return { ...file, url, filename, ...(isPicture && { thumb_url: thumbOf(url) }) };
  });
}

/** Shows it to the sellers, or to the reviewers first. */
export function publish(world: World, job: JobRow): void {
  Object.assign(job, {
    status: 'open',
    changes_requested: null,
    published_at: job.published_at ?? world.iso(),
    wanted_at: world.iso(),
    asked_at: null,
  });
}

function send(world: World, job: JobRow): void {
  if (isHeld(world, job)) {
    Object.assign(job, { status: 'pending_review', changes_requested: null });
    tellAbout(world, job, 'held', [job.client_id]);
  } else publish(world, job);
}

const withWarnings = (world: World, job: JobRow, me: Account): Job => ({
  ...jobView(world, job, me),
  warnings: budgetWarnings(world, { category: job.category, fixed_price: job.fixed_price ?? 0 }),
});

const trimmed = <T extends object>(input: T): T =>
  Object.fromEntries(
    Object.entries(input).map(([key, value]) => [
      key,
      typeof value === 'string' ? value.trim() : value,
    ]),
  ) as T;

const whyFixed = (world: World, job: JobRow) =>
  bidsOn(world, job).length > 0
    ? refuse(
        409,
        'وصل عرض سعر على المشروع، فلم يعد تعديله أو حذفه ممكناً.',
        'A proposal has arrived, so this project can no longer be edited or deleted.',
      )
    : notNow();

export function register(app: FastifyInstance, world: World): void {
  app.post('/jobs', (request) => {
    const me = mustBeSignedIn(request);
    const { confirm_hiring, job_type, intent_acknowledged, ...input } = read(request.body, {
      ...newProject,
      job_type: oneOf('fixed'),
      intent_acknowledged: optional(flag()),
      confirm_hiring: flag(),
    });
    if (!confirm_hiring)
      throw refuseField(
        'confirm_hiring',
        'أكّد أنك تبحث عمّن ينفّذ لك هذا العمل.',
        'Confirm that you are looking for somebody to do this work.',
      );
    checkCategory(world, input.category);
    checkDelivery(world, input);
    const attachments = filesOf(world, me, input.attachments);
    refuseOverLimit(world, me);
    const job = jobs(world).add(
      newJob(world, { ...trimmed(input), attachments, client_id: me.id, published_at: null }),
    );
    posts(world).add({ id: job.id, client_id: me.id, at: world.now() });
    send(world, job);
    return withWarnings(world, job, me);
  });

  app.put('/jobs/:id', (request) => {
    const { me, job } = ownJob(world, request);
    if (!canEdit(world, job)) throw whyFixed(world, job);
    const { deadline, delivery_days, ...input } = read(request.body, editedProject);
    checkCategory(world, input.category);
    const hasDelivery = deadline !== undefined || delivery_days !== undefined;
    if (hasDelivery) checkDelivery(world, { deadline, delivery_days });
    const attachments = filesOf(world, me, input.attachments, job.attachments);
    const given = Object.entries(trimmed(input)).filter(([, value]) => value !== undefined);
    Object.assign(job, Object.fromEntries(given), { attachments });
    if (hasDelivery)
      Object.assign(job, { deadline: deadline ?? null, delivery_days: delivery_days ?? null });
    send(world, job);
    return withWarnings(world, job, me);
  });

  app.post('/jobs/precheck', (request) => {
    mustBeSignedIn(request);
    const draft = read(request.body, {
      description: text({ max: 10_000 }),
      category: text(),
      fixed_price: amount({ min: LEAST_PRICE_IQD }),
      duration: optional(duration()),
    });
    return { items: findingsIn(world, draft) };
  });

  app.delete('/jobs/:id', (request, reply) => {
    const { job } = ownJob(world, request);
    if (job.status !== 'open' || !canEdit(world, job)) throw whyFixed(world, job);
    jobs(world).remove(job.id);
    reply.code(204).send();
  });

  app.post('/jobs/:id/clarifications', (request) => {
    const { job } = ownJob(world, request);
    if (job.status !== 'open' && job.status !== 'in_progress') throw notNow();
    const { text: words } = read(request.body, { text: text({ min: 1, max: 1000 }) });
    const after_hire = job.status === 'in_progress' && !job.awaiting_first_payment;
    job.clarifications.push({ text: words.trim(), created_at: world.iso(), after_hire });
    const concerned = bidsOn(world, job).filter(
      (one) => isWaiting(one) || one.status === 'accepted',
    );
    tellAbout(
      world,
      job,
      'clarified',
      concerned.map((one) => one.freelancer_id),
    );
    return job.clarifications;
  });

  app.post('/jobs/attachments', async (request) => {
    mustBeSignedIn(request);
    const { file } = await receiveUpload(request, world, {
      folder: 'attachments',
      purpose: 'project',
    });
    return {
      ...file,
      ...(file.mime_type.startsWith('image/') && { thumb_url: thumbOf(file.url) }),
    };
  });
}
