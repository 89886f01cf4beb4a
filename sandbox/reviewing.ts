import type { FastifyInstance } from 'fastify';
import { reviewName } from './legalNames';
import { reviewListing } from './listings/reviewing';
import { reviewJob } from './projects/reviewing';
import { notFound } from './refusals';
import type { World } from './world';

/** By the key that names what the team decides on. */
const REVIEWS: Record<string, (world: World, body: unknown) => unknown> = {
  name_request: reviewName,
  service: reviewListing,
  job: reviewJob,
};

/** What the platform's reviewers decide, for tests and for trying things out. */
export function registerReviewing(app: FastifyInstance, world: World): void {
  app.post('/sandbox/review', (request) => {
    const about = Object.keys((request.body as object | null) ?? {}).find((key) => key in REVIEWS);
    const review = about && REVIEWS[about];
    if (!review) throw notFound();
    return review(world, request.body);
  });
}
