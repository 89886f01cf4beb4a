import { buyerRequests } from '../buyerRequests';
import { DAY_MS, idFor, type World } from '../world';
import { sampler } from './people';

/** Asked for before there were projects. */
export function addSampleRequests(world: World): void {
  buyerRequests(world).add({
    id: idFor('buyer requests/label translation'),
    client_id: sampler(world)('maryam_hussein').id,
    title: 'ترجمة ملصقات منتجات إلى الكردية',
    description: 'ثلاثون ملصقاً قصيراً لمنتجات غذائية، من العربية إلى الكردية السورانية.',
    status: 'expired',
    budget_min: 40000,
    budget_max: 90000,
    delivery_days: 5,
    offer_count: 0,
    expires_at: world.iso(-200 * DAY_MS),
  });
}
