import { useEffect } from 'react';
import { api } from '@/core/api/client';
import { errorAnswer } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import type { DeepLink } from '@/core/deepLinks';
import { type TabId, useNavStore } from '@/core/navigation';
import { ALL_SERVICES, openBrowse, openOn, openTab } from '@/core/openScreen';
import { sessionNumber } from '@/core/personalMemory';
import type { PushedScreen } from '@/core/pushedScreens';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';

type Place = { tab: TabId; push: PushedScreen[] };

/** Where a link that names its screen by itself belongs; null for the other kinds. */
export function placeOf(link: DeepLink): Place | null {
  switch (link.kind) {
    case 'service_detail':
      return { tab: 'browse', push: [{ kind: link.kind, slug: link.slug, source: 'share' }] };
    case 'order_detail':
      return { tab: 'orders', push: [{ kind: link.kind, id: link.id }] };
    case 'contract_detail':
    case 'edit_service':
      return { tab: 'profile', push: [{ kind: link.kind, id: link.id }] };
    case 'job_detail':
      return { tab: 'home', push: [{ kind: link.kind, id: link.id }] };
    case 'freelancer_profile':
      return { tab: 'home', push: [{ kind: link.kind, username: link.username }] };
    case 'freelancer_list':
    case 'notifications':
    case 'post_job':
      return { tab: 'home', push: [{ kind: link.kind }] };
    case 'payments':
      return { tab: 'profile', push: [{ kind: 'earnings' }] };
    case 'receipt':
      return { tab: 'profile', push: [{ kind: 'earnings' }, { kind: 'receipt', id: link.id }] };
    case 'thread':
      return { tab: 'inbox', push: [{ kind: 'thread', conversationId: link.conversationId }] };
    default:
      return null;
  }
}

let placedLinks = 0;

/**
 * Asks the server where a link leads, and opens that unless another link or the session's end came
 * first. A link that got no answer is not lost, but can be tried again.
 */
async function lookUp(find: () => Promise<() => void>): Promise<void> {
  const [link, session] = [placedLinks, sessionNumber()];
  const isWanted = () => link === placedLinks && session === sessionNumber();
  try {
    const open = await find();
    if (isWanted()) open();
  } catch (failure) {
    if (!isWanted()) return;
    const isToRetry = await isConfirmed({
      title: t('تعذّر فتح الرابط', "Couldn't open the link"),
      message: getApiError(failure),
      yes: t('إعادة المحاولة', 'Try again'),
      dismissible: true,
    });
    if (isToRetry) await lookUp(find);
  }
}

async function slugOf(code: string): Promise<string | undefined> {
  try {
    const path = `/short-links/services/${encodeURIComponent(code)}`;
    return (await api.get<{ slug?: string }>(path)).data?.slug;
  } catch (failure) {
    if (errorAnswer(failure)?.status === 404) return undefined;
    throw failure;
  }
}

async function findService(code: string): Promise<() => void> {
  const slug = await slugOf(code);
  if (!slug) return openBrowse;
  return () => openOn('browse', { kind: 'service_detail', slug, source: 'share' });
}

async function findCategory(slug: string): Promise<() => void> {
  const categories = await servicesApi.getCategories();
  const found = categories.find((entry) => entry.slug === slug);
  return () => openBrowse(found?.id ?? ALL_SERVICES);
}

export function placeLink(link: DeepLink, clear: () => void): void {
  placedLinks += 1;
  const nav = useNavStore.getState();
  const place = placeOf(link);
  if (place) {
    nav.setActiveTab(place.tab);
    if (link.kind === 'thread') nav.setInboxSegment('messages');
    for (const entry of place.push) nav.pushScreen(place.tab, entry);
    clear();
  } else if (link.kind === 'tab_switch') {
    openTab(link.tab);
    clear();
  } else if (link.kind === 'service_short') {
    clear();
    void lookUp(() => findService(link.code));
  } else if (link.kind === 'service_category') {
    clear();
    void lookUp(() => findCategory(link.slug));
  }
}

/** Puts each pending link that belongs on a tab into its place, once the tabs are shown. */
export function usePlacedLinks(shown: boolean): void {
  const pending = useAuthStore((state) => state.pendingDeepLink);
  useEffect(() => {
    if (shown && pending) placeLink(pending, useAuthStore.getState().clearPendingDeepLink);
  }, [shown, pending]);
}
