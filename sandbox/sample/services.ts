import type { RequirementQuestion, ServiceAddon } from '@/core/records/services';
import {
  categories,
  newService,
  reviews,
  type ServiceRow,
  services,
  slugRedirects,
} from '../marketplace';
import { scenePath, WITHOUT_SIZES } from '../pictures';
import { countServiceReviews } from '../reviews';
import { type Account, accounts, DAY_MS, HOUR_MS, idFor, type World } from '../world';
import { SAMPLE_CATEGORIES, type SampleCategory } from './categories';
import { DESIGN_LISTINGS } from './listings/design';
import { EXTRAS, type ExtraName, type SampleListing } from './listings/listing';
import { MEDIA_LISTINGS } from './listings/media';
import { OFFICE_LISTINGS } from './listings/office';
import { TECH_LISTINGS } from './listings/tech';
import { WORD_LISTINGS } from './listings/words';
import { isPassingBuyer, sampler } from './people';
import { dice, hashOf } from './randomness';
import {
  CATEGORY_COMMENTS,
  GENERAL_COMMENTS,
  MIXED_COMMENTS,
  SELLER_ANSWERS,
  SELLER_APOLOGIES,
} from './reviewTexts';
import { hasScene } from './scenes';

export const SAMPLE_LISTINGS: readonly SampleListing[] = [
  ...DESIGN_LISTINGS,
  ...TECH_LISTINGS,
  ...MEDIA_LISTINGS,
  ...WORD_LISTINGS,
  ...OFFICE_LISTINGS,
];

const TIERS = ['basic', 'standard', 'premium'] as const;
const USUAL_PICTURES = 2;

const otherIn = (category: string): SampleCategory['parts'][number] => [
  `${category}-other`,
  'Other',
  'أخرى',
];

export function addSampleCategories(world: World): void {
  for (const { slug, icon, en, ar, parts } of SAMPLE_CATEGORIES)
    categories(world).add({
      id: idFor(`categories/${slug}`),
      slug,
      name_en: en,
      name_ar: ar,
      icon,
      subcategories: [...parts, otherIn(slug)].map(([part, name_en, name_ar]) => ({
        id: idFor(`categories/${slug}/${part}`),
        slug: part,
        name_en,
        name_ar,
      })),
    });
}

export function placeOf(world: World, part: string) {
  for (const category of categories(world).all()) {
    const found = category.subcategories.find((one) => one.slug === part);
    if (found) return { category, part: found };
  }
  throw new Error(`No sample category holds ${part}`);
}

type Place = ReturnType<typeof placeOf>;

export const sceneOf = ({ category, part }: Place) =>
  hasScene(part.slug) ? part.slug : category.slug;

type Drawn = Pick<SampleListing, 'pictures' | 'oldPictures' | 'scene'>;

/** The pictures of a service: a file name can't hold an Arabic slug, so its hash names them. */
export function picturesFor(
  place: Place,
  slug: string,
  { pictures = USUAL_PICTURES, oldPictures = false, scene = sceneOf(place) }: Drawn = {},
): string[] {
  const seed = `${oldPictures ? WITHOUT_SIZES : ''}${hashOf(slug).toString(36)}`;
  return Array.from({ length: pictures }, (_, i) => scenePath('services', scene, `${seed}${i}`));
}

function addonsOf({ slug, extras }: SampleListing): ServiceAddon[] {
  return Object.entries(extras ?? {}).map(([name, price_iqd]) => {
    const extra: { ar: string; en: string; inDays?: number; extraDays?: number } =
      EXTRAS[name as ExtraName];
    return {
      id: idFor(`addons/${slug}/${name}`),
      is_active: true,
      title_ar: extra.ar,
      title_en: extra.en,
      price_iqd,
      delivery_in_days: extra.inDays ?? null,
      extra_days: extra.extraDays ?? 0,
    };
  });
}

/** Questions that ask for a file begin so. */
const ASKS_FOR_FILE = /^(أرفق|Attach)/;

const questionOf = (question: string): RequirementQuestion => ({
  question,
  type: ASKS_FOR_FILE.test(question) ? 'file' : 'text',
  required: true,
  options: [],
});

/** A listing as a row; `change` makes drafts, rejected ones and so on of it. */
export function serviceFrom(
  world: World,
  listing: SampleListing,
  change: Partial<ServiceRow> = {},
): ServiceRow {
  const place = placeOf(world, listing.part);
  const ageDays = listing.age ?? 60 + listing.orders * 2;
  const published = world.iso(-ageDays * DAY_MS);
  return newService(world, {
    id: idFor(`services/${listing.slug}`),
    slug: listing.slug,
    freelancer_id: sampler(world)(listing.by).id,
    category_id: place.category.id,
    subcategory_id: place.part.id,
    title: listing.title,
    description: listing.about,
    tags: listing.tags,
    images: picturesFor(place, listing.slug, listing),
    packages: listing.packages.map(([name, description, price, delivery_days, revisions], i) => ({
      id: idFor(`packages/${listing.slug}/${i}`),
      tier: TIERS[i] ?? 'premium',
      name,
      description,
      price,
      delivery_days,
      revisions,
      features: [],
    })),
    addons: addonsOf(listing),
    faq: (listing.faq ?? []).map(([question_ar, answer_ar, question_en, answer_en]) => ({
      question_ar,
      answer_ar,
      question_en,
      answer_en,
    })),
    deliverables: {
      formats: listing.formats ?? [],
      ...(listing.sourceFiles !== undefined && { source_files: listing.sourceFiles }),
      quantity_note: listing.quantity ?? null,
    },
    requirement_questions: (listing.asks ?? []).map(questionOf),
    at_capacity: listing.busy ?? false,
    is_promoted: listing.promoted ?? false,
    completed_orders_count: listing.orders,
    orders_count: listing.orders + Math.round(listing.orders / 20),
    created_at: published,
    updated_at: published,
    published_at: published,
    ...change,
  });
}

export function addSampleServices(world: World): void {
  for (const listing of SAMPLE_LISTINGS) services(world).add(serviceFrom(world, listing));
  slugRedirects(world).add({ id: 'logo-design-baghdad', slug: 'arabic-logo-identity' });
}

/** Reviews of the published services, by people who bought them once. */
export function addServiceReviews(world: World): void {
  const buyers = accounts(world).filter(isPassingBuyer);
  for (const listing of SAMPLE_LISTINGS) {
    const service = services(world).get(idFor(`services/${listing.slug}`));
    if (service) reviewService(world, service, listing.reviews, listing.liked ?? 5, buyers);
  }
  countServiceReviews(
    world,
    services(world)
      .all()
      .map((one) => one.id),
  );
}

export function reviewService(
  world: World,
  service: ServiceRow,
  count: number,
  liked: 4 | 5,
  buyers: readonly Account[],
): void {
  const d = dice(`reviews/${service.slug}`);
  const own = CATEGORY_COMMENTS[categories(world).get(service.category_id)?.slug ?? ''] ?? [];
  const ageMs = world.now() - Date.parse(service.published_at ?? service.created_at);
  const first = d.whole(0, buyers.length - 1);
  for (let i = 0; i < count; i++) {
    const buyer = buyers[(first + i) % buyers.length];
    if (!buyer) return;
    const rating = d.next() < (liked === 5 ? 0.88 : 0.55) ? 5 : d.pick([4, 4, 4, 3]);
    const happy = rating === 5;
    // The newest reviews use the category's own words, each once; then the general ones follow.
    const comment = happy
      ? (own[i] ?? (d.next() < 0.2 ? null : d.pick(GENERAL_COMMENTS)))
      : d.pick(MIXED_COMMENTS);
    const backMs = (ageMs * (i + 0.4)) / (count + 1) + d.next() * HOUR_MS;
    const answered = d.next() < (happy ? 0.3 : 0.8);
    const at = world.iso(-backMs);
    reviews(world).add({
      id: idFor(`reviews/${service.slug}/${i}`),
      role: 'seller',
      reviewer_id: buyer.id,
      reviewee_id: service.freelancer_id,
      service_id: service.id,
      order_id: null,
      contract_id: null,
      rating,
      comment,
      created_at: at,
      edited_at: null,
      reviewee_response: answered ? d.pick(happy ? SELLER_ANSWERS : SELLER_APOLOGIES) : null,
      responded_at: answered ? world.iso(-backMs * 0.9) : null,
      visible_at: at,
    });
  }
}
