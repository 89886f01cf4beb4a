import type { FastifyInstance } from 'fastify';
import { defineTable, type World } from './world';

/** What the operators of the marketplace set for everybody, such as `settings/announcement`. */
export const settings = defineTable<{ id: string; [key: string]: unknown }>('settings');

/** The usual settings, with the operators' own on top. */
export function settingsOf<T extends object>(world: World, id: string, usual: T): T {
  const { id: _id, ...changes } = settings(world).get(id) ?? {};
  return { ...usual, ...changes };
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/health', () => ({ status: 'ok', now: world.iso() }));

  app.get('/system/announcement', (_request, reply) => {
    const { id, ...announcement } = settings(world).get('announcement') ?? {};
    return id ? announcement : reply.code(204).send();
  });

  app.post('/metrics/follow-card-shown', (_request, reply) => reply.code(204).send());

  app.get('/system/app-release', () => {
    const { id: _id, ...android } = settings(world).get('app-release') ?? {};
    return {
      android: { latest: '1.7.0', min_supported: '1.0.0', store_url: null, ...android },
    };
  });
}
