/** Finding and reading projects. */
import type { FastifyInstance } from 'fastify';
import { optional, pageNumber, pageOf, pageSize, read, text, whole } from '../fields';
import { hasBlocked, type JobRow, jobs, services } from '../marketplace';
import { foldText, matchScore, searchWords } from '../searchText';
import { type Account, mustBeSignedIn, personOf, type World } from '../world';
import { jobFor } from './standing';
import { jobView } from './views';

const textsOf = (job: JobRow) =>
  [job.title, job.skills_required.join(' '), job.description].map(foldText);

/** Open projects that hold every word, the newest first. */
function openJobs(world: World, viewer: Account | null, query: string): JobRow[] {
  const words = searchWords(query);
  return jobs(world)
    .filter((one) => one.status === 'open' && !hasBlocked(world, viewer, one.client_id))
    .filter((one) => words.length === 0 || matchScore(words, textsOf(one)) > 0)
    .sort((a, b) => (b.published_at ?? '').localeCompare(a.published_at ?? ''));
}

/** Some amount that the buyer would pay lies between the two. */
function fits({ fixed_price, budget_min, budget_max }: JobRow, least: number, most: number) {
  const lowest = fixed_price ?? budget_min ?? 0;
  const highest = fixed_price ?? budget_max ?? Number.POSITIVE_INFINITY;
  return lowest <= most && highest >= least;
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/jobs', (request) => {
    const input = read(
      request.query,
      {
        page: pageNumber(),
        page_size: pageSize(20),
        q: optional(text({ max: 200 })),
        budget_min: optional(whole()),
        budget_max: optional(whole()),
      },
      'query',
    );
    const viewer = personOf(request);
    const { budget_min = 0, budget_max = Number.POSITIVE_INFINITY } = input;
    const found = openJobs(world, viewer, input.q ?? '').filter((one) =>
      fits(one, budget_min, budget_max),
    );
    const { rows, ...paging } = pageOf(found, input.page, input.page_size);
    return { jobs: rows.map((one) => jobView(world, one, viewer)), ...paging };
  });

  app.get('/jobs/suggest', (request) => {
    const input = read(request.query, { q: text({ max: 200 }), limit: pageSize(3, 20) }, 'query');
    if (searchWords(input.q).length === 0) return { jobs: [] };
    return {
      jobs: openJobs(world, personOf(request), input.q)
        .slice(0, input.limit)
        .map(({ id, title, fixed_price, budget_max, budget_min }) => ({
          id,
          title,
          fixed_price,
          budget_max,
          budget_min,
        })),
    };
  });

  app.get('/jobs/my/posted', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.query, { page: pageNumber(), page_size: pageSize(20) }, 'query');
    const mine = jobs(world)
      .filter((one) => one.client_id === me.id)
      .sort((a, b) => b.created_at.localeCompare(a.created_at));
    const { rows, ...paging } = pageOf(mine, input.page, input.page_size);
    return { jobs: rows.map((one) => jobView(world, one, me)), ...paging };
  });

  app.get('/jobs/intent-gate', (request) => {
    const me = mustBeSignedIn(request);
    return {
      has_services: services(world).find((one) => one.freelancer_id === me.id) !== undefined,
      signup_intent_sell: me.signup_intent === 'sell',
      mandatory: false,
    };
  });

  app.get('/jobs/:id', (request) => {
    const { viewer, job } = jobFor(world, request);
    if (viewer?.id !== job.client_id) job.view_count += 1;
    return jobView(world, job, viewer);
  });
}
