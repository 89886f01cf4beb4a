import type { FastifyInstance } from 'fastify';
import type { PortfolioItem } from '@/core/records/people';
import { categories, type PortfolioRow, portfolioItems, services } from './marketplace';
import { refuse } from './refusals';
import { accounts, type World } from './world';

export function portfolioView(world: World, item: PortfolioRow): PortfolioItem {
  const { user_id: _owner, place: _place, ...shown } = item;
  const category = categories(world).get(item.category_id);
  const service = services(world).get(item.service_id);
  return {
    ...shown,
    category: category ? { name_ar: category.name_ar, name_en: category.name_en } : null,
    service: service ? { slug: service.slug, status: service.status } : null,
  };
}

export function register(app: FastifyInstance, world: World): void {
  app.get<{ Params: { username: string } }>('/portfolio/:username', (request) => {
    const wanted = request.params.username.toLowerCase();
    const person = accounts(world).find((one) => one.username.toLowerCase() === wanted);
    if (person?.status !== 'active')
      throw refuse(404, 'هذا الملف الشخصي غير موجود.', 'This profile does not exist.');
    return portfolioItems(world)
      .filter((one) => one.user_id === person.id)
      .sort((a, b) => a.place - b.place)
      .map((one) => portfolioView(world, one));
  });
}
