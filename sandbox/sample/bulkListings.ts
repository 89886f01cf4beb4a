import { services } from '../marketplace';
import { accounts, DAY_MS, idFor, type World } from '../world';
import { picturesFor, placeOf, SAMPLE_LISTINGS, serviceFrom } from './services';

const STATES = ['active', 'active', 'paused', 'draft', 'pending_review', 'archived'] as const;

const sellerOf = (world: World) => accounts(world).named('seller@nuvel.test');

export const listingCount = (world: World) =>
  services(world).filter((one) => one.freelancer_id === sellerOf(world)?.id).length;

export function growListings(world: World, wanted: number): void {
  const seller = sellerOf(world);
  for (let i = listingCount(world); seller && i < wanted; i++) {
    const listing = SAMPLE_LISTINGS[i % SAMPLE_LISTINGS.length];
    if (!listing) return;
    const slug = `${listing.slug}-own-${i}`;
    const created = world.iso(-(30 + i) * DAY_MS);
    services(world).add(
      serviceFrom(world, listing, {
        id: idFor(`services/${slug}`),
        slug,
        freelancer_id: seller.id,
        title: `${listing.title} (${i})`,
        images: picturesFor(placeOf(world, listing.part), slug),
        status: STATES[i % STATES.length],
        is_promoted: false,
        created_at: created,
        updated_at: created,
      }),
    );
  }
}
