import { useEffect, useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { onReconnect } from '@/core/connectivity';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { useLastKnown } from '@/core/live/lastKnown';
import type { Category } from '@/core/records/services';

const NONE: Category[] = [];

/** The categories that have services, at once when an earlier visit knew them. */
export function useCategories(): { categories: Category[]; loading: boolean } {
  const { value, known, set } = useLastKnown('browse.categories', NONE);
  const [settled, setSettled] = useState(known);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `set` only passes the answer on
  useEffect(() => {
    let mounted = true;
    const load = async () => {
      const askedIn = listSnapshotGeneration();
      const answer = await servicesApi.getCategories().catch(() => null);
      if (!mounted) return;
      if (answer) set(answer, askedIn);
      setSettled(true);
    };
    void load();
    const stopListening = onReconnect(() => void load());
    return () => {
      mounted = false;
      stopListening();
    };
  }, []);

  return {
    categories: value.filter((category) => category.service_count !== 0),
    loading: !settled,
  };
}
