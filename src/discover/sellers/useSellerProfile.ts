import { useState } from 'react';
import { portfolioApi } from '@/core/api/portfolioApi';
import { usersApi } from '@/core/api/usersApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { FreelancerProfile } from '@/core/records/account';
import type { PortfolioItem } from '@/core/records/people';

export type SellerPage = { profile: FreelancerProfile; portfolio: PortfolioItem[] };

/** A person's public page. */
export function useSellerProfile(username: string) {
  /** Rises with each pull: the sections with loads of their own start over. */
  const [refreshes, setRefreshes] = useState(0);
  const { value: page, ...read } = useServerRead<SellerPage | null>(`seller-profile:${username}`, {
    async ask(held) {
      const [profile, portfolio] = await Promise.all([
        usersApi.getFreelancerProfile(username),
        portfolioApi.listByUsername(username).catch(() => null),
      ]);
      // Works that are on screen don't vanish because they could not be asked for again.
      return profile && { profile, portfolio: portfolio ?? held?.portfolio ?? [] };
    },
  });
  return {
    page,
    ...read,
    refreshes,
    refresh() {
      setRefreshes((count) => count + 1);
      read.refresh();
    },
  };
}
