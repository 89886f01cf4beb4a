/** A busy seller's mornings: many people, each with a question about a service. */
import { addMessage, openThread } from '../conversations';
import { services } from '../marketplace';
import { accounts, DAY_MS, HOUR_MS, MINUTE_MS, type World } from '../world';
import { isPassingBuyer, sampler } from './people';
import { dice } from './randomness';

const OLDEST_MS = 150 * DAY_MS;
/** So many of the newest have not been read. */
const UNREAD = 3;

const TALKS = {
  ar: [
    ['مرحباً، هل تعمل مع المطاعم الصغيرة أيضاً؟', 'أكيد، وعندي أمثلة أرسلها لك.'],
    ['كم يستغرق الموقع إذا كانت النصوص جاهزة؟', 'خمسة أيام تقريباً، ويومان للمراجعة.'],
    ['هل يشمل السعر الاستضافة؟', 'السنة الأولى نعم، وبعدها تدفعها أنت مباشرة.', 'ممتاز، شكراً لك.'],
    ['أحتاج متجراً لبيع التمور، والتوصيل لكل المحافظات.', 'فكرة جميلة! كم منتجاً لديك؟'],
    ['هل يمكن الدفع على دفعتين؟', 'نعم، نقسم العمل إلى طلبين.', 'تمام، أكلّمك الأسبوع القادم.'],
  ],
  en: [
    ['Hello, do you also build in English?', 'Yes, both languages with one switch.'],
    ['Can you fix a contact form that sends nothing?', 'Most likely today. Which site is it?'],
    ['How many pages are in the basic package?', 'Five, and a sixth for your prices.', 'Thanks!'],
  ],
};

export function addFullInbox(world: World): void {
  const seller = sampler(world)('ali_saadi');
  const offered = services(world).filter(({ freelancer_id }) => freelancer_id === seller.id);
  const buyers = accounts(world).filter(isPassingBuyer);
  const roll = dice('full inbox');
  buyers.forEach((buyer, place) => {
    const lines = roll.pick(buyer.locale === 'en' ? TALKS.en : TALKS.ar);
    // Closer together the newer they are.
    const begun =
      HOUR_MS + OLDEST_MS * (place / buyers.length) ** 3 + roll.whole(0, 50) * MINUTE_MS;
    const members = [buyer.id, seller.id];
    const service_id = roll.pick(offered)?.id ?? null;
    const thread = openThread(world, 'user', members, { service_id }, world.iso(-begun));
    const said = place < UNREAD ? lines.slice(0, 1) : lines;
    said.forEach((content, line) => {
      const at = begun - line * 7 * MINUTE_MS;
      addMessage(world, thread, {
        sender_id: members[line % 2] ?? null,
        content,
        created_at: world.iso(-at),
        read_at: place < UNREAD ? null : world.iso(-at + MINUTE_MS),
      });
    });
  });
}
