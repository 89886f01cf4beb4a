import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { Category } from '@/core/records/services';

type Categories = { categories: Category[]; loading: boolean; error: string | null };

const NONE: Category[] = [];

/** Also those in which nobody offers anything yet. */
export function useAllCategories(): Categories {
  const { value, loading, error } = useServerRead('browse.categories', {
    ask: () => servicesApi.getCategories(),
    keptMs: Number.POSITIVE_INFINITY,
  });
  return { categories: value ?? NONE, loading, error };
}

/** The categories that have services. */
export function useCategories(): Categories {
  const { categories, ...state } = useAllCategories();
  return { ...state, categories: categories.filter(({ service_count }) => service_count !== 0) };
}
