import type { FastifyInstance } from 'fastify';
import type { QuickReply } from '@/core/records/people';
import { optional, read, text } from './fields';
import { notFound, refuse } from './refusals';
import { defineTable, mustBeSignedIn, type World } from './world';

const MOST = 10;
const label = text({ min: 1, max: 50 });
const body = text({ min: 1, max: 500 });

interface OneReply {
  Params: { id: string };
}

export const quickReplies = defineTable<QuickReply & { user_id: string }>('quick_replies');

export function register(app: FastifyInstance, world: World): void {
  const mine = (personId: string) => quickReplies(world).filter((one) => one.user_id === personId);
  const shown = ({ user_id: _owner, ...reply }: QuickReply & { user_id: string }) => reply;
  const find = (personId: string, id: string) => {
    const reply = quickReplies(world).get(id);
    if (reply?.user_id !== personId) throw notFound();
    return reply;
  };

  app.get('/quick-replies', (request) => mine(mustBeSignedIn(request).id).map(shown));

  app.post('/quick-replies', (request) => {
    const me = mustBeSignedIn(request);
    const reply = read(request.body, { label, body });
    if (mine(me.id).length >= MOST)
      throw refuse(
        409,
        `لديك ${MOST} ردود سريعة، وهو الحد الأعلى.`,
        `You already have ${MOST} quick replies, which is the most.`,
      );
    return shown(quickReplies(world).add({ ...reply, id: world.id(), user_id: me.id }));
  });

  app.patch<OneReply>('/quick-replies/:id', (request) => {
    const reply = find(mustBeSignedIn(request).id, request.params.id);
    const changes = read(request.body, { label: optional(label), body: optional(body) });
    reply.label = changes.label ?? reply.label;
    reply.body = changes.body ?? reply.body;
    return shown(reply);
  });

  app.delete<OneReply>('/quick-replies/:id', (request, reply) => {
    quickReplies(world).remove(find(mustBeSignedIn(request).id, request.params.id).id);
    reply.code(204).send();
  });
}
