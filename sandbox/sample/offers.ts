/** A chat in which each end that an offer can come to is seen once. */
import type { CustomOffer } from '@/core/records/messages';
import { addMessage, openThread } from '../conversations';
import { orders, services } from '../marketplace';
import { offerWords } from '../offers';
import { placeOrder } from '../orders/placing';
import { DAY_MS, HOUR_MS, MINUTE_MS, type World } from '../world';
import { sampler } from './people';

export function addSampleOffers(world: World): void {
  const person = sampler(world);
  const buyer = person('maryam_hussein');
  const seller = person('ali_saadi');
  const service = services(world).find(
    (one) => one.freelancer_id === seller.id && one.status === 'active',
  );
  const paid = orders(world).find(
    (one) => one.client_id === buyer.id && one.freelancer_id === seller.id,
  );
  if (!service || !paid) return;
  const bought = { id: null, price: 75_000, delivery_days: 2, revisions: 1 };
  const unpaid = placeOrder(world, buyer, { service, bought, method: 'qi_card' });
  // It waits for as long as somebody looks at it.
  unpaid.held_until = null;

  const thread = openThread(
    world,
    'user',
    [buyer.id, seller.id],
    { service_id: service.id },
    world.iso(-20 * DAY_MS),
  );
  const say = (agoMs: number, words: { sender_id: string; content: string }) =>
    addMessage(world, thread, {
      ...words,
      created_at: world.iso(-agoMs),
      read_at: world.iso(-agoMs + MINUTE_MS),
    });
  const offer = (agoMs: number, price_iqd: number, about: string, more: Partial<CustomOffer>) =>
    say(
      agoMs,
      offerWords(
        world,
        seller.id,
        { service_id: service.id, price_iqd, delivery_days: 3, description: about },
        {
          expires_at: world.iso(7 * DAY_MS - agoMs),
          decided_at: world.iso(-agoMs + HOUR_MS),
          ...more,
        },
      ),
    );

  say(19 * DAY_MS, {
    sender_id: buyer.id,
    content: 'مرحباً علي، أحتاج صفحة لعرض أعمالي في الهويات البصرية.',
  });
  offer(18 * DAY_MS, 250_000, 'موقع من خمس صفحات مع مدونة ولوحة تحكم.', { status: 'declined' });
  offer(17 * DAY_MS, 150_000, 'صفحة أعمال واحدة، بالعربية فقط.', { status: 'withdrawn' });
  offer(16 * DAY_MS, 140_000, 'A one-page portfolio in Arabic and English, with 12 projects.', {
    status: 'expired',
    decided_at: undefined,
  });
  offer(6 * DAY_MS, paid.price_paid, 'صفحة الأعمال باللغتين، مع نموذج تواصل يصل إلى بريدك.', {
    status: 'accepted',
    order_id: paid.id,
    delivery_days: paid.delivery_days,
  });
  offer(5 * HOUR_MS, unpaid.price_paid, 'نقل النطاق والبريد القديم إلى الموقع الجديد.', {
    status: 'accepted',
    order_id: unpaid.id,
    delivery_days: unpaid.delivery_days,
  });
  offer(20 * MINUTE_MS, 60_000, 'إضافة متجر صغير لبيع الخطوط الجاهزة، حتى عشرة منتجات.', {
    decided_at: undefined,
  });
}
