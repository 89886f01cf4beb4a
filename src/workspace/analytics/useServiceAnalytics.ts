import { useState } from 'react';
import { type ServiceAnalytics, servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import { titleInMyServices } from '../services/useMyServices';

export const PERIODS = [7, 30, 90] as const;
export type Period = (typeof PERIODS)[number];

/** How a service did in the chosen period; figures stay with the period that they are of. */
export function useServiceAnalytics(id: string) {
  const [period, setPeriod] = useState<Period>(30);
  const { value: figures, ...read } = useServerRead<ServiceAnalytics>(
    `service-analytics:${id}:${period}`,
    { ask: () => servicesApi.getAnalytics(id, period) },
  );
  return { period, setPeriod, figures, ...read };
}

/** None while it is unknown, or when the seller has no such service. */
export function useServiceTitle(id: string): string | null {
  const { value } = useServerRead<string | null>(`service-title:${id}`, {
    // All services are asked for, however many: what is known of this one will do.
    ask: async (held) =>
      held ??
      (await servicesApi.listMyServices()).find((service) => service.id === id)?.title ??
      null,
    start: titleInMyServices(id),
  });
  return value ?? null;
}
