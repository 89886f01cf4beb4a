import { canonicalGovernorate } from '@/ui/governorates';
import { portfolioItems, services } from './marketplace';
import { isPayoutReady } from './money/payoutAccounts';
import type { Account, World } from './world';

const LEAST_BIO = 100;
const LEAST_SKILLS = 3;

/** How far a person's public profile is, in per cent, and what it still lacks. */
export function profileCompleteness(world: World, person: Account) {
  const hasWork =
    services(world).find((one) => one.freelancer_id === person.id) ??
    portfolioItems(world).find((one) => one.user_id === person.id);
  const parts: [item: string, weight: number, there: boolean][] = [
    ['avatar', 15, !!person.avatar_url],
    ['bio', 25, (person.bio ?? '').trim().length >= LEAST_BIO],
    ['skills', 15, person.skills.length >= LEAST_SKILLS],
    ['country', 10, canonicalGovernorate(person.city) !== null],
    ['portfolio_or_service', 20, !!hasWork],
    ['payout_account', 15, isPayoutReady(world, person.id)],
  ];
  const missing = parts.filter(([, , there]) => !there);
  return {
    profile_completeness: 100 - missing.reduce((sum, [, weight]) => sum + weight, 0),
    profile_completeness_missing: missing.map(([item]) => item),
  };
}
