/** How a project ends without a hire: by its buyer, or by itself when the buyer has gone quiet. */
import type { FastifyInstance } from 'fastify';
import { CLOSE_NOTE_MAX, CLOSE_REASONS } from '@/core/closeReasons';
import { nullable, oneOf, read, text } from '../fields';
import { type JobRow, jobs } from '../marketplace';
import { DAY_MS, type World } from '../world';
import { tellAbout } from './notices';
import { notNow, ownJob, waitingOn } from './standing';

const ASKED_AFTER_MS = 14 * DAY_MS;
const CLOSED_AFTER_MS = ASKED_AFTER_MS + 7 * DAY_MS;

const quietFor = (world: World, job: JobRow) => world.now() - Date.parse(job.wanted_at);

/** The proposals stay as they are: one of them can still be hired. */
function close(world: World, job: JobRow, why: Partial<JobRow> = {}): void {
  Object.assign(job, { status: 'closed', ...why });
  const sellers = waitingOn(world, job).map((one) => one.freelancer_id);
  tellAbout(world, job, 'project_closed', sellers);
}

/** The buyer did something that shows that somebody is still wanted. */
export function noteStillHiring(world: World, job: JobRow): void {
  Object.assign(job, { wanted_at: world.iso(), asked_at: null });
}

function stillHiring(world: World, job: JobRow) {
  const prompted = job.status === 'open' && quietFor(world, job) >= ASKED_AFTER_MS;
  return {
    prompted,
    auto_close_at: prompted
      ? new Date(Date.parse(job.wanted_at) + CLOSED_AFTER_MS).toISOString()
      : null,
  };
}

function askAndClose(world: World): void {
  world.whenDue(() => {
    for (const job of jobs(world).filter((one) => one.status === 'open')) {
      if (quietFor(world, job) >= CLOSED_AFTER_MS) {
        close(world, job);
        tellAbout(world, job, 'closed_by_itself', [job.client_id]);
      } else if (quietFor(world, job) >= ASKED_AFTER_MS && !job.asked_at) {
        job.asked_at = world.iso();
        tellAbout(world, job, 'still_hiring', [job.client_id]);
      }
    }
    return false;
  });
}

export function register(app: FastifyInstance, world: World): void {
  askAndClose(world);

  app.post('/jobs/:id/close', (request, reply) => {
    const { job } = ownJob(world, request);
    const input = read(request.body, {
      close_reason: nullable(oneOf(...CLOSE_REASONS.map((one) => one.value))),
      close_note: nullable(text({ max: CLOSE_NOTE_MAX })),
    });
    if (job.status !== 'open' && job.status !== 'closed') throw notNow();
    if (job.status === 'open') close(world, job, input);
    reply.code(204).send();
  });

  app.get('/jobs/:id/still-hiring', (request) => stillHiring(world, ownJob(world, request).job));

  app.post('/jobs/:id/keep-open', (request) => {
    const { job } = ownJob(world, request);
    if (job.status !== 'open') throw notNow();
    noteStillHiring(world, job);
    return stillHiring(world, job);
  });
}
