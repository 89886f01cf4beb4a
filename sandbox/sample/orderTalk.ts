/** What the chat of a sample order tells of its past, and what the two said. */
import { addMessage, openThread } from '../conversations';
import { disputes, extensions, type OrderRow, services } from '../marketplace';
import { orderEvent } from '../orders/talk';
import { HOUR_MS, MINUTE_MS, type World } from '../world';
import type { SampleOrder } from './orderStories';

type Line = [event: string, at: string | null, params?: Record<string, unknown>];

/** The chat's last line, by how the order was cancelled. */
const CANCELLED: readonly [RegExp, string, Record<string, unknown>?][] = [
  [/requested by client/, 'cancellation_accepted', { by_role: 'freelancer' }],
  [/requested by freelancer/, 'cancellation_accepted', { by_role: 'client' }],
  [/^Buyer self-cancel/, 'order_cancelled_by_buyer'],
  [/^Late delivery/, 'order_cancelled_late'],
  [/^Auto-cancel/, 'order_auto_cancelled'],
  [/support|bank/, 'order_cancelled_by_staff'],
];

function pastOf(world: World, order: OrderRow): Line[] {
  const questions = services(world).get(order.service_id)?.requirement_questions ?? [];
  const dispute = disputes(world).find((one) => one.order_id === order.id);
  const extension = extensions(world).find((one) => one.order_id === order.id);
  const reason = order.cancellation_reason ?? '';
  const [, ending, endingParams] = CANCELLED.find(([begins]) => begins.test(reason)) ?? [];
  const deliveries = order.deliveries.flatMap((one, i): Line[] => [
    ...(i > 0
      ? [
          [
            'revision_requested',
            hoursBefore(one.created_at, 12),
            { revisions_remaining: 1 },
          ] as Line,
        ]
      : []),
    [
      'order_delivered',
      one.created_at,
      { revision_number: i, file_count: one.files.length, note: one.message },
    ],
  ]);
  return [
    [
      'order_started',
      order.created_at,
      questions.length > 0
        ? { awaiting_requirements: true, questions: questions.map((one) => one.question) }
        : {},
    ],
    ['requirements_submitted', order.requirements_submitted_at],
    ...deliveries,
    ['extension_requested', extension ? order.updated_at : null, { ...extension }],
    [
      'cancellation_requested',
      order.cancellation_requested_by && order.updated_at,
      { by_role: order.cancellation_requested_by, reason: order.cancellation_request_reason },
    ],
    ['dispute_opened', dispute?.created_at ?? null, { by_role: 'client', reason: dispute?.reason }],
    [
      'dispute_resolved',
      dispute?.resolved_at ?? null,
      {
        outcome: dispute?.status.replace('resolved_', ''),
        refund_amount: dispute?.split_refund_amount,
        released_amount: order.price_paid - (dispute?.split_refund_amount ?? 0),
        admin_note: dispute?.resolution,
      },
    ],
    ['order_completed', dispute ? null : order.completed_at],
    ...(ending ? [[ending, order.updated_at, endingParams] as Line] : []),
  ];
}

const hoursBefore = (time: string, hours: number) =>
  new Date(Date.parse(time) - hours * HOUR_MS).toISOString();

export function addOrderTalk(
  world: World,
  order: OrderRow,
  { talk = [], days }: SampleOrder,
): void {
  const thread = openThread(
    world,
    'order',
    [order.client_id, order.freelancer_id],
    { order_id: order.id },
    order.created_at,
  );
  for (const [event, at, params] of pastOf(world, order))
    if (at)
      addMessage(world, thread, {
        sender_id: null,
        content: '',
        created_at: at,
        read_at: at,
        attachments: [orderEvent(order, event, params)],
      });

  talk.forEach(([who, content], i) => {
    const at = Date.parse(order.delivered_at ?? order.updated_at) + (i + 1) * 20 * MINUTE_MS;
    const created_at = new Date(Math.min(at, world.now() - MINUTE_MS)).toISOString();
    const isNew = i === talk.length - 1 && days < 10;
    addMessage(world, thread, {
      sender_id: who === 'buyer' ? order.client_id : order.freelancer_id,
      content,
      created_at,
      read_at: isNew ? null : created_at,
    });
  });
}
