import type { DeepLink } from '@/core/deepLinks';
import type { TabId } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { showNewestIn } from '@/core/readingPositions';

/** What a notification's link may move. */
export type NotificationNav = {
  setActiveTab(tab: TabId): void;
  pushScreen(tab: TabId, screen: PushedScreen): void;
  setInboxSegment(segment: string): void;
  /** Who is signed in: the news of a new level leads to their own profile. */
  ownUsername: string | null;
  /** Only they open a ticket as such; for its customer it is a conversation. */
  isStaff: boolean;
};

/** The notification itself holds the form that it asks to fill in, whatever its type. */
export const TOLD_IN_PLACE = 'refund_details';

type Id = string | null | undefined;
type Place = { tab: TabId; screens: PushedScreen[] };

/** For staff, who work on the web site: the app never opens them. */
const STAFF_ONLY_LINK_TYPES = new Set([
  'report',
  'admin_payouts',
  'admin_transaction',
  'admin_system',
  'dispute',
  'admin_order',
  'admin_contract',
  'service_submission',
  'service_resubmission',
  'guest_support_ticket',
  'user',
]);

const at = (tab: TabId, ...screens: PushedScreen[]): Place => ({ tab, screens });

/** A place that can't be named without an id. */
const needsId = (tab: TabId, screen: (id: string) => PushedScreen) => (id: Id) =>
  id ? at(tab, screen(id)) : null;

const order = needsId('orders', (id) => ({ kind: 'order_detail', id }));
const thread = needsId('inbox', (conversationId) => ({ kind: 'thread', conversationId }));
const jobProposals = needsId('profile', (jobId) => ({ kind: 'job_proposals', jobId }));
const job = needsId('home', (id) => ({ kind: 'job_detail', id }));
const earnings = () => at('profile', { kind: 'earnings' });

const PLACES: Record<string, (id: Id) => Place | null> = {
  payments: earnings,
  payment_receipt: (id) =>
    id ? at('profile', { kind: 'earnings' }, { kind: 'receipt', id }) : earnings(),
  service_edit: needsId('profile', (id) => ({ kind: 'edit_service', id })),
  service_order: order,
  gig_order: order,
  conversation: thread,
  message: thread,
  service_suggestion: (id) =>
    at('profile', { kind: 'create_service', ...(id && { fromJobId: id }) }),
  service_page: needsId('browse', (slug) => ({ kind: 'service_detail', slug })),
  service: () => at('profile', { kind: 'my_services' }),
  buyer_request: needsId('profile', (id) => ({ kind: 'buyer_request_detail', id })),
  support: needsId('inbox', (conversationId) => ({ kind: 'support_ticket', conversationId })),
  job_proposals: jobProposals,
  job_still_hiring: jobProposals,
  job,
  job_flagged: job,
  proposal: () => at('profile', { kind: 'my_proposals' }),
  contract: needsId('profile', (id) => ({ kind: 'contract_detail', id })),
};

function placeByLink(linkType: string, linkId: Id): Place | null {
  return Object.hasOwn(PLACES, linkType) ? PLACES[linkType]!(linkId) : null;
}

function placeByType(type: Id, ownUsername: string | null): Place | null {
  if (type === 'payout_completed' || type === 'payment_received') return earnings();
  if (type === 'seller_level_upgraded' && ownUsername) {
    return at('profile', { kind: 'freelancer_profile', username: ownUsername });
  }
  return null;
}

/** Opens what a notification is about; false when the app has no screen for it. */
export function routeNotificationLink(
  linkType: Id,
  linkId: Id,
  nav: NotificationNav,
  type?: Id,
): boolean {
  if (linkType && (STAFF_ONLY_LINK_TYPES.has(linkType) || linkType === TOLD_IN_PLACE)) return false;
  const shownAs = linkType === 'support' && !nav.isStaff ? 'conversation' : linkType;
  const place =
    (shownAs ? placeByLink(shownAs, linkId) : null) ?? placeByType(type, nav.ownUsername);
  if (!place) return false;
  nav.setActiveTab(place.tab);
  if (place.screens[0]?.kind === 'thread') nav.setInboxSegment('messages');
  for (const screen of place.screens) {
    if ('conversationId' in screen) showNewestIn(screen.conversationId);
    nav.pushScreen(place.tab, screen);
  }
  return true;
}

const LINKS: Record<string, (id: string) => DeepLink> = {
  service_order: (id) => ({ kind: 'order_detail', id }),
  gig_order: (id) => ({ kind: 'order_detail', id }),
  conversation: (conversationId) => ({ kind: 'thread', conversationId }),
  message: (conversationId) => ({ kind: 'thread', conversationId }),
  contract: (id) => ({ kind: 'contract_detail', id }),
  payment_receipt: (id) => ({ kind: 'receipt', id }),
  service_edit: (id) => ({ kind: 'edit_service', id }),
  job: (id) => ({ kind: 'job_detail', id }),
  job_flagged: (id) => ({ kind: 'job_detail', id }),
  service_page: (slug) => ({ kind: 'service_detail', slug }),
};

/** The link that a push tapped while signed out leaves behind; it can wait for a sign-in. */
export function pushTapToDeepLink(linkType: Id, linkId: Id): DeepLink {
  if (linkType && linkId && Object.hasOwn(LINKS, linkType)) return LINKS[linkType]!(linkId);
  const aboutMoney = linkType === 'payments' || linkType === 'payment_receipt';
  return { kind: aboutMoney ? 'payments' : 'notifications' };
}
