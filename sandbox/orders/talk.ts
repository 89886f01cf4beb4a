/** What an order's two people are told when something happens to it. */
import { openThread, postMessage, type Thread, threads } from '../conversations';
import type { OrderRow } from '../marketplace';
import { type Notice, notify } from '../notifications';
import type { World } from '../world';
import { NOTICES, type OrderNews } from './notices';

/** These lines carry the buyer's way into the order. */
const WITH_LINK = ['order_started', 'order_delivered', 'cancel_hint', 'extension_requested'];

export const orderEvent = (
  order: OrderRow,
  event: string,
  params: Record<string, unknown> = {},
) => ({
  type: 'order_event' as const,
  event,
  params: {
    ...(WITH_LINK.includes(event) && { order_id: order.id, buyer_id: order.client_id }),
    ...params,
  },
});

/** The order's own chat, once there is one. */
export const chatOf = (world: World, order: OrderRow): Thread | undefined =>
  threads(world).find(
    (one) =>
      one.conversation_type === 'order' &&
      one.order_id === order.id &&
      one.member_ids.includes(order.client_id) &&
      one.member_ids.includes(order.freelancer_id),
  );

const openChat = (world: World, order: OrderRow): Thread =>
  chatOf(world, order) ??
  openThread(world, 'order', [order.client_id, order.freelancer_id], { order_id: order.id });

/** Writes the event's line into the order's chat. */
export function tell(
  world: World,
  order: OrderRow,
  event: string,
  params?: Record<string, unknown>,
): void {
  postMessage(world, openChat(world, order), {
    sender_id: null,
    content: '',
    attachments: [orderEvent(order, event, params)],
  });
}

/** A row in the list, a live frame and a push, with the way to the order. */
export const notifyAbout = (
  world: World,
  order: OrderRow,
  personId: string,
  notice: Pick<Notice, 'type' | 'title' | 'message'>,
) => notify(world, personId, { ...notice, link_type: 'service_order', link_id: order.id });

/** Something happened: its line in the chat, and a notice for those who did not do it. */
export function announce(
  world: World,
  order: OrderRow,
  news: OrderNews,
  to: string[],
  params?: Record<string, unknown>,
): void {
  tell(world, order, news, params);
  for (const personId of to) notifyAbout(world, order, personId, NOTICES[news]);
}
