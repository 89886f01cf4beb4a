import { useEffect, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import { listSnapshotGeneration } from '@/core/listSnapshots';
import { useLastKnown } from '@/core/live/lastKnown';
import type { Service } from '@/core/records/services';
import { useReconnectRefetch } from '@/core/useReconnectRefetch';
import { useRaceGuard } from '@/ui/lists/raceGuard';

const REMEMBERED_MS = 600_000;

/** "background" leaves the page as it is until the answer is there, and when there is none. */
type LoadMode = 'initial' | 'refresh' | 'background';

/** The service of a slug: at once when it was seen minutes ago, and always asked for anew. */
export function useServiceDetail(slug: string, source = 'direct') {
  const held = useLastKnown<Service | null>(`service:${slug}`, null, REMEMBERED_MS);
  const service = held.value;
  const race = useRaceGuard();
  const [loading, setLoading] = useState(service === null);
  const [refreshing, setRefreshing] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const load = async (mode: LoadMode) => {
    const ticket = race.begin();
    const askedIn = listSnapshotGeneration();
    if (mode === 'initial') setLoading(true);
    if (mode === 'refresh') setRefreshing(true);
    if (mode !== 'background') setError(null);
    try {
      const answer = await servicesApi.getBySlug(slug);
      if (race.isCurrent(ticket)) held.set(answer, askedIn);
    } catch (failure) {
      if (race.isCurrent(ticket) && mode !== 'background') setError(getApiError(failure));
    }
    if (race.isStale(ticket)) return;
    setLoading(false);
    setRefreshing(false);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: one load for each slug
  useEffect(() => {
    void load(service ? 'background' : 'initial');
  }, [slug]);

  const reload = () => void load('initial');
  const refresh = () => void load('refresh');
  // On a line that comes and goes, what can be read stays even when this load fails too.
  useReconnectRefetch(() => load(service && error === null ? 'background' : 'initial'));

  const serviceId = service?.id;
  const countedId = useRef<string | null>(null);
  useEffect(() => {
    if (!serviceId || countedId.current === serviceId) return;
    countedId.current = serviceId;
    servicesApi.trackView(serviceId, source).catch(() => {});
  }, [serviceId, source]);

  return { service, loading, refreshing, error, reload, refresh };
}
