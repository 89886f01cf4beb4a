import type { PushedScreen } from '@/core/pushedScreens';
import type { User } from '@/core/records/account';
import { t } from '@/core/words';
import { canonicalGovernorate } from '@/ui/governorates';

const LEAST_BIO = 100;
const LEAST_SKILLS = 3;

type ProfileItem = { label: string; weight: number; screen: PushedScreen };

/** What makes a seller's profile complete, in the order of the list; the weights add up to 100. */
export const PROFILE_ITEMS = {
  avatar: {
    label: t('أضف صورة شخصية', 'Add a profile picture'),
    weight: 15,
    screen: { kind: 'edit_profile' },
  },
  bio: {
    label: t('اكتب نبذة من ١٠٠ حرف على الأقل', 'Write a bio of 100+ characters'),
    weight: 25,
    screen: { kind: 'edit_profile' },
  },
  skills: {
    label: t('أضف ٣ مهارات على الأقل', 'Add at least 3 skills'),
    weight: 15,
    screen: { kind: 'edit_profile' },
  },
  country: {
    label: t('اختر محافظتك', 'Choose your governorate'),
    weight: 10,
    screen: { kind: 'edit_profile' },
  },
  portfolio_or_service: {
    label: t('أضف عملاً إلى معرضك أو أضف خدمة', 'Add a portfolio item or add a service'),
    weight: 20,
    screen: { kind: 'portfolio_manager' },
  },
  payout_account: {
    label: t('أعدّ حساب استلام الأرباح', 'Set up your payout account'),
    weight: 15,
    screen: { kind: 'payout_setup' },
  },
} satisfies Record<string, ProfileItem>;

export type ProfileItemKey = keyof typeof PROFILE_ITEMS;

export function getMissingProfileItems(user: User): ProfileItemKey[] {
  const named = user.profile_completeness_missing;
  if (!Array.isArray(named)) return estimateMissingItems(user);
  return named.filter((key): key is ProfileItemKey => Object.hasOwn(PROFILE_ITEMS, key));
}

/** Two of the items can't be seen in the account; the rest of the server's score tells of them. */
function estimateMissingItems(user: User): ProfileItemKey[] {
  const seen: [key: ProfileItemKey, there: boolean][] = [
    ['avatar', !!user.avatar_url],
    ['bio', (user.bio ?? '').trim().length >= LEAST_BIO],
    ['skills', (user.skills ?? []).length >= LEAST_SKILLS],
    ['country', canonicalGovernorate(user.city) !== null],
  ];
  const points = seen.reduce(
    (sum, [key, there]) => sum + (there ? PROFILE_ITEMS[key].weight : 0),
    0,
  );
  const rest = Math.max(0, (user.profile_completeness ?? points) - points);
  const work = PROFILE_ITEMS.portfolio_or_service.weight;
  const payout = PROFILE_ITEMS.payout_account.weight;
  const unseen: typeof seen = [
    ['portfolio_or_service', rest === work || rest === work + payout],
    ['payout_account', rest === payout || rest === work + payout],
  ];
  return [...seen, ...unseen].filter(([, there]) => !there).map(([key]) => key);
}
