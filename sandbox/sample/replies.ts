import { reviews } from '../marketplace';
import { accounts, HOUR_MS, type World } from '../world';

/** What the seller answered lately: one reply may still be changed, the other no more. */
const REPLIES: readonly [newest: number, hoursAgo: number, text: string][] = [
  [1, 5, 'شكراً لك، سعدت بالعمل معك، وأنا هنا لأي تعديل بعد الإطلاق.'],
  [3, 90, 'أشكرك على ملاحظتك. أضفت الخطوة التي ذكرتها إلى طريقة عملي.'],
];

export function addRecentReplies(world: World): void {
  const seller = accounts(world).named('seller@nuvel.test');
  const received = reviews(world)
    .filter((one) => one.reviewee_id === seller?.id)
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
  for (const [newest, hoursAgo, text] of REPLIES) {
    const review = received[newest];
    if (!review) continue;
    review.reviewee_response = text;
    review.responded_at = world.iso(-hoursAgo * HOUR_MS);
  }
}
