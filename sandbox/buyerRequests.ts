import type { FastifyInstance } from 'fastify';
import type { BuyerRequest } from '@/core/records/projects';
import { defineTable, mustBeSignedIn, type World } from './world';

/** The older form of asking for offers: nobody can post one any more. */
export const buyerRequests = defineTable<BuyerRequest>('buyer_requests');

export function register(app: FastifyInstance, world: World): void {
  app.get('/buyer-requests/my', (request) => {
    const me = mustBeSignedIn(request);
    return buyerRequests(world).filter((one) => one.client_id === me.id);
  });
}
