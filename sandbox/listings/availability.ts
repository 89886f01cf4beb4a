/** Whether buyers can find a listing: its seller pauses, archives, restores and deletes it. */
import type { FastifyInstance } from 'fastify';
import { type ServiceRow, services } from '../marketplace';
import { refuse } from '../refusals';
import type { World } from '../world';
import { ordersOf, ownListing, ownView } from './ownListings';
import { takeProposed } from './versions';

const isPutAway = (row: ServiceRow) => row.status === 'archived' && !row.revision_archived_at;

const wrongState = () =>
  refuse(
    409,
    'تغيّرت حالة الخدمة، فلم يعد هذا ممكناً.',
    "The service's status has changed, so this is no longer possible.",
  );

interface Step {
  /** Where it leads already: the same press a second time does nothing more. */
  isDone(row: ServiceRow): boolean;
  isPossible(world: World, row: ServiceRow): boolean;
  take(world: World, row: ServiceRow): void;
}

const STEPS: Record<string, Step> = {
  pause: {
    isDone: (row) => row.status === 'paused',
    isPossible: (_world, row) => row.status === 'active',
    take(_world, row) {
      row.status = 'paused';
    },
  },
  resume: {
    isDone: (row) =>
      row.status === 'active' ||
      (row.status === 'pending_review' && row.review_history?.at(-1)?.event === 'live_edit'),
    isPossible: (_world, row) => row.status === 'paused',
    take(world, row) {
      if (row.pending_edit?.state !== 'in_review') {
        row.status = 'active';
        return;
      }
      // Nobody sees the old version now: the new one is reviewed like a new listing.
      takeProposed(row);
      row.status = 'pending_review';
      row.submitted_for_review_at = world.iso();
      row.review_history = [...(row.review_history ?? []), { event: 'live_edit', at: world.iso() }];
    },
  },
  archive: {
    isDone: isPutAway,
    isPossible: (world, row) =>
      ['active', 'paused', 'rejected'].includes(row.status) && ordersOf(world, row) > 0,
    take(_world, row) {
      takeProposed(row);
      row.status = 'archived';
    },
  },
  restore: {
    isDone: (row) => row.status === 'draft',
    isPossible: (_world, row) => isPutAway(row) && !row.rejection_reason,
    take(_world, row) {
      row.status = 'draft';
      row.submitted_for_review_at = null;
    },
  },
};

export function register(app: FastifyInstance, world: World): void {
  for (const [name, { isDone, isPossible, take }] of Object.entries(STEPS))
    app.post(`/services/:id/${name}`, (request) => {
      const { row } = ownListing(world, request);
      if (!isDone(row)) {
        if (!isPossible(world, row)) throw wrongState();
        take(world, row);
        row.updated_at = world.iso();
      }
      return ownView(world, row);
    });

  app.delete('/services/:id', (request, reply) => {
    const { row } = ownListing(world, request);
    if (row.status === 'pending_review' || isPutAway(row)) throw wrongState();
    if (ordersOf(world, row) > 0)
      throw refuse(
        409,
        'لهذه الخدمة طلبات محفوظة، فلا يمكن حذفها. يمكنك أرشفتها.',
        'This service has orders that are kept, so it can’t be deleted. You can archive it.',
      );
    services(world).remove(row.id);
    return reply.code(204).send();
  });
}
