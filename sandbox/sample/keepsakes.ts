import type { FavoriteTarget, SavedSearchFilters } from '@/core/records/services';
import { categories, favorites, jobs, savedSearches, services } from '../marketplace';
import { accounts, idFor, type World } from '../world';
import { sampler } from './people';

/** What people saved, the oldest first: slugs of services, usernames, names of projects. */
const HEARTS: Record<string, [FavoriteTarget, string][]> = {
  sara_jubouri: [
    ['service', 'restaurant-menu-design'],
    ['freelancer', 'maryam_hussein'],
    ['service', 'product-photography-baghdad'],
    ['job', 'english course texts'],
    ['service', 'social-media-management-month'],
    ['freelancer', 'noor_hashimi'],
    ['service', 'original-music-for-ads'],
  ],
  maryam_hussein: [
    ['service', 'arabic-english-translation'],
    ['service', 'mobile-app-interface-design'],
    ['freelancer', 'aya_mahmoud'],
    ['job', 'soap packaging line'],
  ],
  ali_saadi: [
    ['job', 'clinic app'],
    ['service', 'iraqi-voice-over'],
  ],
};

const SEARCHES: [by: string, name: string | null, query: string | null, SavedSearchFilters][] = [
  ['sara_jubouri', 'مصممو تغليف', 'تغليف', { sort_by: 'rating' }],
  ['sara_jubouri', null, 'تصوير منتجات', { sort_by: 'relevance', max_price: 100000 }],
  ['maryam_hussein', 'Translators', null, { sort_by: 'newest' }],
];

export function addKeepsakes(world: World): void {
  const person = sampler(world);
  const find = {
    service: (name: string) => services(world).named(name)?.id,
    freelancer: (name: string) => accounts(world).named(name)?.id,
    job: (name: string) => jobs(world).get(idFor(`jobs/${name}`))?.id,
  };
  for (const [by, hearts] of Object.entries(HEARTS))
    for (const [target_type, name] of hearts) {
      const target_id = find[target_type](name);
      if (!target_id) throw new Error(`The sample world holds no ${target_type} called ${name}`);
      const id = idFor(`favorites/${by}/${name}`);
      favorites(world).add({ id, user_id: person(by).id, target_type, target_id });
    }

  const writing = categories(world).named('writing-translation');
  SEARCHES.forEach(([by, name, query, filters], i) => {
    savedSearches(world).add({
      id: idFor(`searches/${i}`),
      user_id: person(by).id,
      name,
      search_type: 'service',
      query,
      filters: query || !writing ? filters : { category_id: writing.id, ...filters },
      is_active: i !== 1,
    });
  });
}
