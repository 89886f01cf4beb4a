import { useEffect, useState } from 'react';
import { portfolioApi } from '@/core/api/portfolioApi';
import { servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { PortfolioItem } from '@/core/records/people';
import type { Service } from '@/core/records/services';
import { useAuthStore } from '@/core/session/authStore';
import { bidiIsolate, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { noteEditorOpens } from '../openingEditor';
import { clearFailure, NEW_ITEM, usePortfolioWork, workOnPortfolio } from './portfolioWork';
import { portfolioKey, portfolioWrites } from './portfolioWrites';

/** The seller's own portfolio, and which of its items is being written. */
export function usePortfolio() {
  const username = useAuthStore((state) => state.user?.username);
  const read = useServerRead<PortfolioItem[]>(portfolioKey(username ?? ''), {
    ask: async () => {
      if (!username) throw new Error('Nobody whose portfolio it could be');
      return portfolioApi.listByUsername(username);
    },
  });
  const writes = portfolioWrites(username ?? '', read);
  const work = usePortfolioWork();
  // What went wrong while its seller looked on is no news to the next visit.
  useEffect(() => clearFailure, []);
  const { value: items = [] } = read;

  // Not beyond the visit: far down, it would keep the others closed. What is typed stays with its item.
  const [opened, setOpened] = useState<string | null>(null);
  // An item that has gone meanwhile can't be seen, and must not keep the others closed either.
  const isOpen = opened === NEW_ITEM || items.some(({ id }) => id === opened);
  const editing = isOpen ? opened : null;

  const open = (item: string) => {
    clearFailure();
    noteEditorOpens();
    setOpened(item);
  };

  const confirmDelete = async (item: PortfolioItem) => {
    const title = t(item.title_ar, item.title_en);
    const isMeant = await isConfirmed({
      title: t('حذف عنصر المعرض', 'Delete portfolio item'),
      message: t(`هل تريد حذف "${bidiIsolate(title)}"؟`, `Delete "${title}"?`),
      yes: t('حذف', 'Delete'),
      danger: true,
    });
    if (isMeant) void workOnPortfolio({ kind: 'delete', item: item.id }, () => writes.remove(item));
  };

  return {
    ...read,
    items,
    error: username ? read.error : t('تعذّر تحميل ملفك الشخصي.', 'Could not load your profile.'),
    writes,
    ...work,
    editing,
    /** No item can be worked on from its card. */
    locked: editing !== null || work.doing !== undefined,
    open,
    close: () => {
      clearFailure();
      setOpened(null);
    },
    move: (item: PortfolioItem, by: 1 | -1) =>
      void workOnPortfolio({ kind: 'move', item: item.id }, () => writes.move(item, by)),
    confirmDelete,
  };
}

export type Portfolio = ReturnType<typeof usePortfolio>;

/** The services that an item can be linked to; none while they are unknown. */
export function useActiveServices(): Service[] {
  const { value = [] } = useServerRead<Service[]>('own-active-services', {
    ask: async () =>
      (await servicesApi.listMyServices()).filter(({ status }) => status === 'active'),
  });
  return value;
}
