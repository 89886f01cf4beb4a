import type { ServiceQuery } from '@/core/api/servicesApi';
import type { SavedSearchFilters } from '@/core/records/services';
import { NO_FILTERS, type ServiceFilters } from './serviceFilters';

/** What the list of services is asked for. */
export type BrowseCriteria = ServiceFilters & {
  /** The search text without the spaces around it. */
  query: string;
  categoryId: string | null;
  subcategoryId: string | null;
};

export const SERVICE_PAGE_SIZE = 20;

export const EVERYTHING: BrowseCriteria = {
  ...NO_FILTERS,
  query: '',
  categoryId: null,
  subcategoryId: null,
};

export function sameCriteria(a: BrowseCriteria, b: BrowseCriteria): boolean {
  return (Object.keys(EVERYTHING) as (keyof BrowseCriteria)[]).every((key) => a[key] === b[key]);
}

/** Whether the list shows less, or in another order, than the whole catalogue. */
export function narrowsList(criteria: BrowseCriteria): boolean {
  return !sameCriteria(criteria, EVERYTHING);
}

export function serviceQuery(criteria: BrowseCriteria, page: number): ServiceQuery {
  return {
    page,
    page_size: SERVICE_PAGE_SIZE,
    sort_by: criteria.sortBy,
    q: criteria.query || undefined,
    category_id: criteria.categoryId ?? undefined,
    subcategory_id: criteria.subcategoryId ?? undefined,
    min_price: criteria.minPrice ?? undefined,
    max_price: criteria.maxPrice ?? undefined,
    online_only: criteria.onlineOnly || undefined,
  };
}

/** Who is online changes by the minute, so a saved search does not ask for it. */
export function savedSearchFilters(criteria: BrowseCriteria): SavedSearchFilters {
  const { category_id, subcategory_id, sort_by, min_price, max_price } = serviceQuery(criteria, 1);
  return { category_id, subcategory_id, sort_by, min_price, max_price };
}
