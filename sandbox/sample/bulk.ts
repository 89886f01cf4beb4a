import { type ServiceRow, services } from '../marketplace';
import { notFound } from '../refusals';
import { countServiceReviews } from '../reviews';
import { accounts, DAY_MS, defineTable, idFor, type World } from '../world';
import { growListings, listingCount } from './bulkListings';
import { growOrders, orderCount } from './bulkOrders';
import { contractCount, growContracts } from './contracts';
import { growMoneyRows, moneyRowCount } from './moneyRows';
import { isPassingBuyer } from './people';
import { growProjects, openProjects } from './projectMarket';
import { dice } from './randomness';
import { picturesFor, placeOf, reviewService, SAMPLE_LISTINGS, serviceFrom } from './services';
import { growTickets, ticketCount } from './tickets';

const MOST_REVIEWS = 3;
const PRICE_STEP_IQD = 1000;

interface Bulk {
  count(world: World): number;
  grow(world: World, wanted: number): void;
}

/**
 * A market as large as a measurement needs: `POST /sandbox/set {"path": "bulk/services", "patch": {"count": 2000}}`
 * adds services until that many are published, each with its own cover, price and reviews;
 * `bulk/orders` and `bulk/contracts` add some until the sample buyer has that many, `bulk/my-services`
 * gives the sample seller as many listings, in several states, `bulk/transactions` money rows to the
 * one who buys and sells; `bulk/jobs` adds open projects and `bulk/tickets` support tickets.
 */
const BULK: Readonly<Record<string, Bulk>> = {
  services: { count: (world) => liveCount(world), grow: growMarket },
  'my-services': { count: listingCount, grow: growListings },
  orders: { count: orderCount, grow: growOrders },
  transactions: { count: moneyRowCount, grow: growMoneyRows },
  jobs: { count: openProjects, grow: growProjects },
  contracts: { count: contractCount, grow: growContracts },
  tickets: { count: ticketCount, grow: growTickets },
};

defineTable<{ id: string; count: number }>('bulk', {
  make(world, id) {
    const bulk = BULK[id];
    if (!bulk) throw notFound();
    return {
      id,
      get count() {
        return bulk.count(world);
      },
      set count(wanted: number) {
        bulk.grow(world, wanted);
      },
    };
  },
});

const liveCount = (world: World) => services(world).filter((one) => one.status === 'active').length;

function growMarket(world: World, wanted: number): void {
  const buyers = accounts(world).filter(isPassingBuyer);
  const added: ServiceRow[] = [];
  for (let i = 1, left = wanted - liveCount(world); left > 0; i++, left--) {
    const listing = SAMPLE_LISTINGS[i % SAMPLE_LISTINGS.length];
    if (!listing) return;
    const slug = `${listing.slug}-${i}`;
    if (services(world).get(idFor(`services/${slug}`))) {
      left++;
      continue;
    }
    const d = dice(slug);
    const published = world.iso(-d.whole(1, 500) * DAY_MS);
    const service = serviceFrom(world, listing, {
      id: idFor(`services/${slug}`),
      slug,
      title: `${listing.title} (${i})`,
      images: picturesFor(placeOf(world, listing.part), slug),
      is_promoted: false,
      completed_orders_count: d.whole(0, 40),
      published_at: published,
      created_at: published,
    });
    for (const one of service.packages)
      one.price = Math.ceil((one.price * d.whole(60, 180)) / 100 / PRICE_STEP_IQD) * PRICE_STEP_IQD;
    added.push(services(world).add(service));
    reviewService(world, service, d.whole(0, MOST_REVIEWS), 5, buyers);
  }
  countServiceReviews(
    world,
    added.map((one) => one.id),
  );
}
