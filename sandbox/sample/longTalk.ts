/** Two months of writing between two people: long enough to page, to scroll and to get lost in. */
import { addMessage, openThread } from '../conversations';
import { services } from '../marketplace';
import { DAY_MS, MINUTE_MS, type World } from '../world';
import { sampler } from './people';
import { dice } from './randomness';

const MESSAGES = 400;
const LENGTH_MS = 60 * DAY_MS;
const ENDED_MS = 2 * DAY_MS;

const LINES = [
  'تمام، وصلت.',
  'شكراً لك!',
  'هل يمكن أن نكبّر الخط قليلاً؟ بعض الزبائن يقرؤون من هواتف صغيرة.',
  'Sure, I can change that today.',
  'أرسلت لك الصور على دفعتين، عشر صور لكل رف. إن كانت إحداها غير واضحة فأخبرني لأعيد تصويرها غداً صباحاً في ضوء النهار.',
  'الأسعار بالدينار، والتوصيل داخل بغداد مجاني.',
  'صفحة الدفع تعمل الآن، جرّبتها بطاقة Qi Card وبمبلغ صغير.',
  'The new header is live. Please look at it on your phone and tell me if the logo still feels too small next to the search field.',
  'لحظة من فضلك، أنا في السوق.',
  '👍',
  'ما رأيك باللون الأخضر بدل الأزرق؟',
  'نعم',
  'Let me check and come back to you.',
  'أضفت قسماً للعروض الأسبوعية: يظهر وحده كل خميس، ويختفي مساء السبت.',
];

export function addLongTalk(world: World): void {
  const person = sampler(world);
  const members = [person('sara_jubouri').id, person('ali_saadi').id];
  const roll = dice('long talk');
  const service = services(world).filter(({ freelancer_id }) => freelancer_id === members[1])[0];
  const begun = -(LENGTH_MS + ENDED_MS);
  const thread = openThread(
    world,
    'user',
    members,
    { service_id: service?.id ?? null },
    world.iso(begun),
  );
  for (let index = 0; index < MESSAGES; index += 1) {
    const at = begun + (index / MESSAGES) * LENGTH_MS + roll.whole(0, 90) * MINUTE_MS;
    addMessage(world, thread, {
      sender_id: members[roll.whole(0, 1)] ?? null,
      // Numbered, so that a reader knows where they are.
      content: `${index + 1}. ${roll.pick(LINES)}`,
      created_at: world.iso(at),
      read_at: world.iso(at + MINUTE_MS),
    });
  }
}
