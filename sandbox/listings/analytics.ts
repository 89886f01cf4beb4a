/** How a listing did lately, for its seller: a made-up past, and on top of it what really happens here. */
import type { FastifyInstance } from 'fastify';
import type { ServiceAnalytics } from '@/core/api/servicesApi';
import { oneOf, read, withDefault } from '../fields';
import { type OrderRow, orders, type ServiceRow, serviceViews } from '../marketplace';
import { dice } from '../sample/randomness';
import { DAY_MS, HOUR_MS, type World } from '../world';
import { ordersOf, ownListing } from './ownListings';

const BAGHDAD_AHEAD_MS = 3 * HOUR_MS;
/** Of those who see a listing, so many are new; the rest come back to it. */
const NEW_FACES = 0.7;

const dayOf = (time: string | number): string =>
  new Date(new Date(time).getTime() + BAGHDAD_AHEAD_MS).toISOString().slice(0, 10);

/** Showings on one day before this world began to count; a busy listing has more of them. */
function earlierViews(world: World, row: ServiceRow, day: string): number {
  const usual = 6 + Math.min(60, ordersOf(world, row));
  return dice(`${row.slug}/${day}`).whole(Math.round(usual / 3), usual);
}

const isSale = ({ paid_at, status }: OrderRow) => paid_at !== null && status !== 'cancelled';

function analyticsOf(
  world: World,
  row: ServiceRow,
  days: number,
  worldBegan: string,
): ServiceAnalytics {
  const dates = Array.from({ length: days }, (_, place) =>
    dayOf(world.now() - (days - 1 - place) * DAY_MS),
  );
  const isIn = (time: string) => dates.includes(dayOf(time));
  const published = row.published_at && dayOf(row.published_at);
  const hasPast = (day: string) => published !== null && day >= published && day < worldBegan;
  const past = dates.map((day) => (hasPast(day) ? earlierViews(world, row, day) : 0));
  const views = serviceViews(world).filter((one) => one.service_id === row.id && isIn(one.at));
  const sold = orders(world).filter(
    (one) => one.service_id === row.id && isSale(one) && isIn(one.created_at),
  );
  const on = (day: string, times: string[]) => times.filter((time) => dayOf(time) === day).length;

  const pastTotal = past.reduce((sum, count) => sum + count, 0);
  const people = new Set(views.map(({ viewer_id, id }) => viewer_id ?? id)).size;
  const viewers = Math.round(pastTotal * NEW_FACES) + people;
  return {
    daily: dates.map((date, place) => ({
      date,
      impressions:
        (past[place] ?? 0) +
        on(
          date,
          views.map(({ at }) => at),
        ),
      orders: on(
        date,
        sold.map(({ created_at }) => created_at),
      ),
    })),
    impressions_total: pastTotal + views.length,
    unique_viewers: viewers,
    orders_total: sold.length,
    conversion_rate: viewers > 0 ? Math.min(1, sold.length / viewers) : 0,
    revenue_iqd_total: sold.reduce((sum, { price_paid }) => sum + price_paid, 0),
  };
}

export function register(app: FastifyInstance, world: World): void {
  let worldBegan = dayOf(world.now());
  world.whenReset(() => {
    worldBegan = dayOf(world.now());
  });

  app.get('/services/:id/analytics', (request) => {
    const { row } = ownListing(world, request);
    const { days } = read(
      request.query,
      { days: withDefault(oneOf('7', '30', '90'), '30') },
      'query',
    );
    return analyticsOf(world, row, Number(days), worldBegan);
  });
}
