import { useEffect } from 'react';
import { isTransientApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import { useNavStore } from '@/core/navigation';
import type { LoadMode } from '@/core/reads/readValue';
import type { ServiceCard } from '@/core/records/services';
import { SERVICE_LIST_KEY } from '../moderation/blockedSellers';
import { type BrowseCriteria, EVERYTHING, serviceQuery } from './browseCriteria';
import { useSearchList } from './useSearchList';

const RETRY_AFTER_MS = 900;

async function fetchServices(criteria: BrowseCriteria, asked: number, mode: LoadMode) {
  const ask = () => servicesApi.list(serviceQuery(criteria, asked));
  const { data, page, pages, total } = await ask().catch(async (failure) => {
    const isAwaited = mode === 'first' || mode === 'refresh';
    if (!isAwaited || !isTransientApiError(failure)) throw failure;
    await new Promise((done) => setTimeout(done, RETRY_AFTER_MS));
    return ask();
  });
  return { rows: data, page, totalPages: pages, total };
}

const sellerOf = (service: ServiceCard) => service.freelancer?.id;

/** The criteria of the browse list and the services that fit them. */
export function useServiceBrowse() {
  const pendingCategory = useNavStore((state) => state.pendingBrowseCategory);
  const asked = { ...EVERYTHING, categoryId: pendingCategory || null };
  const search = useSearchList({
    snapshotKey: SERVICE_LIST_KEY,
    start: asked,
    startsAnew: pendingCategory !== null,
    fetchPage: fetchServices,
    sellerOf,
  });

  const changeWithText = (changes: Partial<BrowseCriteria>) => {
    search.setText('');
    search.change({ ...changes, query: '' });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a category from elsewhere counts
  useEffect(() => {
    if (pendingCategory === null) return;
    changeWithText(asked);
    useNavStore.getState().setPendingBrowseCategory(null);
  }, [pendingCategory]);

  return { ...search, changeWithText };
}

export type ServiceFeed = ReturnType<typeof useServiceBrowse>['feed'];
