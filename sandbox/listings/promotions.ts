/** Paid time in front of other services: it runs only while buyers can see the service. */
import type { FastifyInstance } from 'fastify';
import type { ServicePromotion } from '@/core/records/services';
import { isLive } from '../catalogue';
import { services, serviceViews } from '../marketplace';
import { defineTable, mustBeSignedIn, type World } from '../world';

interface PromotionRow {
  id: string;
  service_id: string;
  starts_at: string;
  ends_at: string;
  /** Since when its service can't be seen. */
  stopped_at: string | null;
  /** Of the service's page, before this world began to count. */
  views_before: number;
}

export const promotions = defineTable<PromotionRow>('promotions');

const later = (time: string, ms: number) => new Date(Date.parse(time) + ms).toISOString();

/** While its time stands still it can't end. */
const isOpen = (world: World) => (one: PromotionRow) =>
  one.stopped_at !== null || one.ends_at > world.iso();

/** Stops the time of services that went out of sight, and moves it on for those that came back. */
function followServices(world: World): void {
  for (const one of promotions(world).filter(isOpen(world))) {
    const service = services(world).get(one.service_id);
    if (!service) {
      promotions(world).remove(one.id);
    } else if (!isLive(world, service)) {
      one.stopped_at ??= world.iso();
    } else if (one.stopped_at) {
      const lostMs = world.now() - Date.parse(one.stopped_at);
      if (one.starts_at > one.stopped_at) one.starts_at = later(one.starts_at, lostMs);
      one.ends_at = later(one.ends_at, lostMs);
      one.stopped_at = null;
    }
  }
}

function promotionView(world: World, row: PromotionRow): ServicePromotion {
  const now = row.stopped_at ? Date.parse(row.stopped_at) : world.now();
  const [starts, ends] = [Date.parse(row.starts_at), Date.parse(row.ends_at)];
  const hasBegun = starts <= now;
  const seen = serviceViews(world).filter(
    (one) => one.service_id === row.service_id && Date.parse(one.at) >= starts,
  );
  const running = row.stopped_at ? 'paused' : 'running';
  return {
    service_id: row.service_id,
    state: ends <= now ? 'ended' : hasBegun ? running : 'scheduled',
    starts_at: row.starts_at,
    ends_at: row.ends_at,
    remaining_seconds: Math.max(0, Math.round((ends - Math.max(now, starts)) / 1000)),
    views: hasBegun ? row.views_before + seen.length : null,
  };
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/promotions/mine', (request) => {
    const me = mustBeSignedIn(request);
    const mine = promotions(world).filter(
      (one) => services(world).get(one.service_id)?.freelancer_id === me.id,
    );
    return { promotions: mine.map((one) => promotionView(world, one)) };
  });

  world.whenDue(() => {
    followServices(world);
    return false;
  });
}
