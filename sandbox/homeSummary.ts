import type { HomeSummary } from '@/core/records/account';
import { unreadMessages } from './conversations';
import { orders, type ServiceRow, services } from './marketplace';
import { waitsFor } from './orders/life';
import type { Account, World } from './world';

const LAST_ROUND = 3;

const isLive = ({ status }: ServiceRow) => status === 'active' || status === 'paused';

const needsEdits = (one: ServiceRow) =>
  one.status === 'needs_revision' || (isLive(one) && one.pending_edit?.state === 'needs_edits');

const dueAt = (one: ServiceRow) => one.pending_edit?.due_at ?? one.revision_due_at ?? '9999';

/** Counts behind the home tab and the badges, from whatever the world holds at this moment. */
export function homeSummary(world: World, me: Account): HomeSummary {
  const mine = orders(world).filter(
    (one) => one.client_id === me.id || one.freelancer_id === me.id,
  );
  const listings = services(world).filter((one) => one.freelancer_id === me.id);

  const unpaid = mine.filter(
    (one) => one.client_id === me.id && one.status === 'pending' && one.can_pay !== false,
  );
  const waiting = mine.filter((one) => waitsFor(world, one, me));
  const needingEdits = listings.filter(needsEdits).sort((a, b) => dueAt(a).localeCompare(dueAt(b)));
  const [revision, another] = needingEdits;
  const draft = listings
    .filter((one) => one.status === 'draft')
    .sort((a, b) => b.updated_at.localeCompare(a.updated_at))[0];
  const named = (one?: ServiceRow) => (one ? { id: one.id, title: one.title } : null);

  return {
    unread_messages: unreadMessages(world, me),
    orders_action_count: waiting.length,
    services_needing_edits: needingEdits.length,
    needing_edits: needingEdits.map((one) => {
      const edit = one.pending_edit;
      return {
        id: one.id,
        title: one.title,
        first_reason: (edit?.note ?? one.revision_note ?? '').split('\n')[0] ?? '',
        due_at: edit?.due_at ?? one.revision_due_at ?? null,
        live_edit: Boolean(edit),
        final: (edit?.round ?? one.revision_round ?? 1) >= LAST_ROUND,
      };
    }),
    needs_revision_service: another ? null : named(revision),
    stale_draft_service: named(draft),
    unpaid_orders: unpaid.map((one) => ({
      id: one.id,
      service_title: services(world).get(one.service_id)?.title ?? '',
      public_ref: one.public_ref ?? '',
      amount_iqd: one.price_paid,
      provider: one.payment_provider ?? 'qi_card',
    })),
    buying: { awaiting_payment: unpaid.length },
  };
}
