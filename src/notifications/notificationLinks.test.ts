import { useNavStore } from '@/core/navigation';
import { notificationIconName } from './notificationIcons';
import { pushTapToDeepLink, routeNotificationLink } from './notificationLinks';

beforeEach(() => useNavStore.getState().resetAll());

function openedBy(
  linkType: string | null,
  linkId: string | null,
  type?: string,
  own = 'ali',
  isStaff = false,
) {
  const routed = routeNotificationLink(
    linkType,
    linkId,
    { ...useNavStore.getState(), ownUsername: own || null, isStaff },
    type,
  );
  const { activeTab, stacks } = useNavStore.getState();
  const screens = stacks[activeTab].map(({ kind, ...where }) =>
    [kind, ...Object.values(where)].join(' '),
  );
  return routed ? `${activeTab}: ${screens.join(', ')}` : null;
}

test.each([
  ['service_order', 'o1', undefined, 'orders: order_detail o1'],
  ['conversation', 'c1', 'new_message', 'inbox: thread c1'],
  ['payment_receipt', 'r1', undefined, 'profile: earnings, receipt r1'],
  ['payment_receipt', null, undefined, 'profile: earnings'],
  ['service_suggestion', null, undefined, 'profile: create_service'],
  ['service_page', 'logo', undefined, 'browse: service_detail logo'],
  ['service_edit', 's1', undefined, 'profile: edit_service s1'],
  ['service', 's1', undefined, 'profile: my_services'],
  ['buyer_request', 'b1', undefined, 'profile: buyer_request_detail b1'],
  ['job', 'j1', undefined, 'home: job_detail j1'],
  ['job_proposals', 'j1', undefined, 'profile: job_proposals j1'],
  ['job_still_hiring', 'j1', undefined, 'profile: job_proposals j1'],
  ['proposal', 'p1', undefined, 'profile: my_proposals'],
  ['contract', 'c1', undefined, 'profile: contract_detail c1'],
  // Without a usable link, the kind of news decides.
  [null, null, 'payment_received', 'profile: earnings'],
  ['service_order', null, 'payout_completed', 'profile: earnings'],
  ['service_order', '', 'order_delivered', null],
  ['refund_details', 'f1', 'payment_received', null],
  [null, null, 'seller_level_upgraded', 'profile: freelancer_profile ali'],
  // Staff work on the web site, whatever kind of news it is.
  ['dispute', 'd1', 'payout_completed', null],
  ['toString', 'x', undefined, null],
])('%s %s %s opens %s', (linkType, linkId, type, place) => {
  expect(openedBy(linkType, linkId, type)).toBe(place);
});

test('a conversation shows among the messages, and once however often it is opened', () => {
  openedBy('conversation', 'c1');
  expect(openedBy('conversation', 'c1')).toBe('inbox: thread c1');
  expect(useNavStore.getState().inboxSegment).toBe('messages');
});

test('a ticket opens as such for the staff alone', () => {
  expect(openedBy('support', 'c2')).toBe('inbox: thread c2');
  useNavStore.getState().resetAll();
  expect(openedBy('support', 'c2', undefined, 'rusul', true)).toBe('inbox: support_ticket c2');
});

test('the news of a new level needs to know whose it is', () => {
  expect(openedBy(null, null, 'seller_level_upgraded', '')).toBeNull();
});

test.each([
  ['gig_order', 'o1', { kind: 'order_detail', id: 'o1' }],
  ['contract', 'c1', { kind: 'contract_detail', id: 'c1' }],
  ['job', 'j1', { kind: 'job_detail', id: 'j1' }],
  ['service_edit', 's1', { kind: 'edit_service', id: 's1' }],
  ['message', 'c1', { kind: 'thread', conversationId: 'c1' }],
  ['payment_receipt', 'r1', { kind: 'receipt', id: 'r1' }],
  ['payment_receipt', null, { kind: 'payments' }],
  ['service_page', 'logo', { kind: 'service_detail', slug: 'logo' }],
  ['service_order', null, { kind: 'notifications' }],
  ['support', 'c1', { kind: 'notifications' }],
  [null, null, { kind: 'notifications' }],
])('signed out, %s %s leaves a link behind', (linkType, linkId, link) => {
  expect(pushTapToDeepLink(linkType, linkId)).toEqual(link);
});

test.each([
  ['order_placed', 'orders'],
  ['order_staff_update', 'privacy'],
  ['contract_scope_changed', 'contracts'],
  ['seller_level_upgraded', 'reviews'],
  ['chat_violation_warning', 'alert'],
  ['something_new', 'bell'],
])('%s has the icon %s', (type, icon) => {
  expect(notificationIconName(type)).toBe(icon);
});
