import type { FastifyInstance } from 'fastify';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';
import { type Field, flag, nullable, oneOf, read, text } from './fields';
import { savedSearches } from './marketplace';
import { notFound, refuse } from './refusals';
import { mustBeSignedIn, type World } from './world';

const MOST = 5;

const filters = (): Field<SavedSearchFilters> => ({
  read: (value) =>
    typeof value === 'object' && value !== null && !Array.isArray(value)
      ? { value: value as SavedSearchFilters }
      : {
          faults: [{ msg: 'Input should be an object', msg_ar: 'صيغة عوامل التصفية غير صحيحة.' }],
        },
});

export function register(app: FastifyInstance, world: World): void {
  const mine = (personId: string) => savedSearches(world).filter((one) => one.user_id === personId);
  const shown = ({ user_id: _owner, ...search }: SavedSearch & { user_id: string }) => search;

  app.get('/saved-searches', (request) => mine(mustBeSignedIn(request).id).reverse().map(shown));

  app.post('/saved-searches', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, {
      search_type: oneOf('service', 'job'),
      query: nullable(text({ max: 200 })),
      filters: nullable(filters()),
      name: nullable(text({ max: 120 })),
    });
    if (mine(me.id).length >= MOST)
      throw refuse(
        409,
        `لديك ${MOST} عمليات بحث محفوظة، وهو الحد الأعلى. احذف واحدة أولاً.`,
        `You already have ${MOST} saved searches, which is the most. Delete one first.`,
      );
    return shown(
      savedSearches(world).add({ id: world.id(), user_id: me.id, is_active: true, ...input }),
    );
  });

  const find = (personId: string, id: string) => {
    const search = savedSearches(world).get(id);
    if (search?.user_id !== personId) throw notFound();
    return search;
  };

  app.patch<{ Params: { id: string } }>('/saved-searches/:id', (request) => {
    const search = find(mustBeSignedIn(request).id, request.params.id);
    return shown(Object.assign(search, read(request.body, { is_active: flag() })));
  });

  app.delete<{ Params: { id: string } }>('/saved-searches/:id', (request, reply) => {
    savedSearches(world).remove(find(mustBeSignedIn(request).id, request.params.id).id);
    reply.code(204).send();
  });
}
