import type { FastifyInstance } from 'fastify';
import type { QuickReply } from '@/core/records/people';
import { defineTable, mustBeSignedIn, type World } from './world';

export const quickReplies = defineTable<QuickReply & { user_id: string }>('quick_replies');

export function register(app: FastifyInstance, world: World): void {
  app.get('/quick-replies', (request) => {
    const me = mustBeSignedIn(request);
    return quickReplies(world)
      .filter((one) => one.user_id === me.id)
      .map(({ user_id: _owner, ...reply }) => reply);
  });
}
