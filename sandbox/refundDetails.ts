import type { FastifyInstance } from 'fastify';
import { read, text } from './fields';
import { addNotification } from './notifications';
import { notFound, refuse, refuseField } from './refusals';
import { sampler } from './sample/people';
import { DAY_MS, defineTable, idFor, mustBeSignedIn, type World } from './world';

/** Money that can't go back the way it was paid: its owner says where to send it. */
interface RefundDetails {
  id: string;
  user_id: string;
  amount: number;
  state: 'open' | 'closed';
  destination: string | null;
  holder_name: string | null;
}

export const refundDetails = defineTable<RefundDetails>('refund_details');

export function addSampleRefund(world: World): void {
  const owner = sampler(world)('laith_qaisi');
  const id = idFor('refund_details/laith');
  refundDetails(world).add({
    id,
    user_id: owner.id,
    amount: 45_000,
    state: 'open',
    destination: null,
    holder_name: null,
  });
  const form = `${world.site}/refund-details/${id}`;
  addNotification(world, owner.id, {
    type: 'order_staff_update',
    title: ['لك مبلغ مستردّ', 'A refund is owed to you'],
    message: [
      `أُلغي طلبك، ولك ٤٥٬٠٠٠ د.ع. أخبرنا أين نرسلها: ${form}`,
      `Your order was cancelled, and 45,000 IQD is owed to you. Tell us where to send it: ${form}`,
    ],
    link_type: 'refund_details',
    link_id: id,
    created_at: world.iso(-DAY_MS),
  });
}

/** In a row, as people type them in either language. */
const SIX_DIGITS = /[0-9٠-٩۰-۹]{6}/;

export function register(app: FastifyInstance, world: World): void {
  app.get('/payments/refund-details/pending', (request) => {
    const me = mustBeSignedIn(request);
    return refundDetails(world)
      .filter((one) => one.user_id === me.id && one.state === 'open' && !one.destination)
      .map(({ id, amount }) => ({ refund_id: id, amount }));
  });

  const ownRefund = (userId: string, id: string) => {
    const refund = refundDetails(world).get(id);
    if (refund?.user_id !== userId) throw notFound();
    return refund;
  };

  app.get<{ Params: { id: string } }>('/payments/refund-details/:id', (request) => {
    const { user_id: _owner, ...details } = ownRefund(
      mustBeSignedIn(request).id,
      request.params.id,
    );
    return details;
  });

  app.post<{ Params: { id: string } }>('/payments/refund-details/:id', (request) => {
    const refund = ownRefund(mustBeSignedIn(request).id, request.params.id);
    const { destination, holder_name } = read(request.body, {
      destination: text({ min: 1, max: 40 }),
      holder_name: text({ min: 1, max: 200 }),
    });
    if (refund.state === 'closed')
      throw refuse(409, 'تم إغلاق هذا الاسترداد.', 'This refund is closed.');
    if (!SIX_DIGITS.test(destination))
      throw refuseField('destination', 'تحقّق من الرقم.', 'Check the number.');
    Object.assign(refund, { destination, holder_name });
    return { state: refund.state, destination };
  });
}
