/** The one public answer that a reviewed person may give. */
import type { FastifyInstance } from 'fastify';
import { read, text } from './fields';
import { reviews } from './marketplace';
import { notAllowed, notFound, refuse } from './refusals';
import { reviewView } from './reviews';
import { HOUR_MS, mustBeSignedIn, type World } from './world';

const CHANGEABLE_MS = 48 * HOUR_MS;

export function register(app: FastifyInstance, world: World): void {
  app.post<{ Params: { id: string } }>('/reviews/:id/response', (request) => {
    const me = mustBeSignedIn(request);
    const review = reviews(world).get(request.params.id);
    if (!review || review.visible_at > world.iso()) throw notFound();
    if (review.reviewee_id !== me.id) throw notAllowed();
    const response = read(request.body, { response: text({ min: 1, max: 700 }) }).response.trim();
    if (response === review.reviewee_response) return reviewView(world, review);
    if (review.responded_at && world.now() - Date.parse(review.responded_at) > CHANGEABLE_MS)
      throw refuse(
        409,
        'انتهت مدة تعديل الرد (٤٨ ساعة).',
        'Replies can no longer be changed after 48 hours.',
      );
    review.reviewee_response = response;
    review.responded_at ??= world.iso();
    return reviewView(world, review);
  });
}
