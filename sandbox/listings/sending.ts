/** From the seller to the reviewers, and back again. */
import type { FastifyInstance } from 'fastify';
import type { ServiceRow } from '../marketplace';
import { refuse } from '../refusals';
import type { World } from '../world';
import { refuseOverLimit } from './limits';
import { missingForReview, refuseFaults } from './listingFields';
import { ownListing, ownView, waitsForSeller } from './ownListings';
import { dropProposed, isPublished, sellersVersion } from './versions';

/**
 * A draft passes, as nobody has asked for changes to it yet. `noteEdit` in writing.ts sets the
 * flag that lets a returned listing through.
 */
function refuseUnchanged(row: ServiceRow): void {
  if (waitsForSeller(row) && !row.edited_since_request)
    throw refuse(
      409,
      'لم تغيّر شيئاً منذ طلب المراجع. نفّذ ما طلبه ثم أرسل الخدمة.',
      'Nothing has changed since the reviewer’s request. Make the changes, then send it.',
      { body: { code: 'revision_unchanged' } },
    );
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/services/:id/submit-for-review', (request) => {
    const { row } = ownListing(world, request);
    if (row.status !== 'draft' && !waitsForSeller(row))
      throw refuse(
        409,
        'لا يمكن إرسال الخدمة للمراجعة الآن.',
        'This service can’t be sent for review now.',
      );
    refuseUnchanged(row);
    // Checks the seller's version, because that is what the reviewers will read, not what buyers
    // see now.
    refuseFaults(missingForReview(sellersVersion(row)));
    if (isPublished(row)) {
      // All that was asked for may have taken effect at once; then nothing is left to review.
      row.pending_edit = row.proposed && {
        state: 'in_review',
        round: row.pending_edit?.round,
        submitted_at: world.iso(),
      };
      return ownView(world, row);
    }
    refuseOverLimit(world, row);
    // `revision_archived_at` must go, or `waitsForSeller` would take a later archiving for a
    // missed deadline. `revision_round` isn't reset and goes on counting.
    Object.assign(row, {
      status: 'pending_review',
      submitted_for_review_at: world.iso(),
      revision_due_at: null,
      revision_archived_at: null,
    } satisfies Partial<ServiceRow>);
    return ownView(world, row);
  });

  app.delete('/services/:id/pending-edit', (request) => {
    const { row } = ownListing(world, request);
    // Drops the proposed changes together with their review; the row itself keeps its content.
    dropProposed(row);
    return ownView(world, row);
  });
}
