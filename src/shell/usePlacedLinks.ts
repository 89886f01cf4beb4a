import { useEffect } from 'react';
import { api } from '@/core/api/client';
import { servicesApi } from '@/core/api/servicesApi';
import type { DeepLink } from '@/core/deepLinks';
import { type TabId, useNavStore } from '@/core/navigation';
import { openBrowse, openOn } from '@/core/openScreen';
import type { PushedScreen } from '@/core/pushedScreens';
import { useAuthStore } from '@/core/session/authStore';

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

async function openShortCode(code: string): Promise<void> {
  try {
    const { data } = await api.get<{ slug: string }>(
      `/short-links/services/${encodeURIComponent(code)}`,
    );
    if (!data.slug) throw new Error('No service behind this code');
    openOn('browse', { kind: 'service_detail', slug: data.slug, source: 'share' });
  } catch {
    openBrowse();
  }
}

async function openCategory(slug: string): Promise<void> {
  const categories = await servicesApi.getCategories().catch(() => []);
  const category = categories.find((entry) => entry.slug === slug);
  openBrowse(category?.id);
}

export function placeLink(link: DeepLink, clear: () => void): void {
  const nav = useNavStore.getState();
  const place = placeOf(link);
  if (place) {
    nav.setActiveTab(place.tab);
    if (link.kind === 'thread') nav.setInboxSegment('messages');
    for (const entry of place.push) nav.pushScreen(place.tab, entry);
    clear();
  } else if (link.kind === 'tab_switch') {
    nav.setActiveTab(link.tab);
    nav.resetStack(link.tab);
    clear();
  } else if (link.kind === 'service_short') {
    clear();
    void openShortCode(link.code);
  } else if (link.kind === 'service_category') {
    clear();
    void openCategory(link.slug);
  }
}

/** Puts each pending link that belongs on a tab into its place. */
export function usePlacedLinks(): void {
  const pending = useAuthStore((state) => state.pendingDeepLink);
  useEffect(() => {
    if (pending) placeLink(pending, useAuthStore.getState().clearPendingDeepLink);
  }, [pending]);
}
