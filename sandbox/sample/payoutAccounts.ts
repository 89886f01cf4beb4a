import type { PayoutAccount } from '@/core/records/money';
import { askForChange, newPayoutAccount, payoutAccounts } from '../money/payoutAccounts';
import { DAY_MS, HOUR_MS, idFor, type World } from '../world';
import { sampler } from './people';

/** A Qi Card account in each state in which one can be, and a few others. */
const ACCOUNTS: [username: string, state: (world: World) => Partial<PayoutAccount>][] = [
  ['ali_saadi', () => ({})],
  // Has just changed where to.
  ['maryam_hussein', (world) => ({ payout_hold_until: world.iso(30 * HOUR_MS) })],
  ['maryam_hussein', () => ({ provider: 'fib', fib_phone: '+9647811112233' })],
  ['noor_hashimi', () => ({})],
  [
    'omar_dulaimi',
    () => ({
      qi_card_phone: '07701234',
      qi_card_payout_target: 'card_account',
      qi_card_account_number: '12345678',
    }),
  ],
  ['zahraa_kareem', () => ({ status: 'pending' })],
  ['rebin_salih', () => ({ status: 'suspended' })],
  [
    'shilan_ahmed',
    () => ({
      provider: 'zain_cash',
      zain_cash_phone: '+9647709876543',
      zain_cash_holder_name: null,
      holder_relationship: null,
    }),
  ],
];

export function addPayoutAccounts(world: World): void {
  for (const [username, state] of ACCOUNTS) {
    const owner = sampler(world)(username);
    const { provider = 'qi_card', ...more } = state(world);
    const isQiCard = provider === 'qi_card';
    payoutAccounts(world).add(
      newPayoutAccount(world, {
        id: idFor(`payout accounts/${username}${isQiCard ? '' : ` ${provider}`}`),
        user_id: owner.id,
        provider,
        status: 'verified',
        created_at: world.iso(more.status === 'pending' ? -2 * HOUR_MS : -90 * DAY_MS),
        ...(isQiCard && {
          qi_card_phone: '+9647701234567',
          qi_card_holder_name: `${owner.first_name} ${owner.last_name}`,
          qi_card_payout_target: 'superqi_wallet',
          holder_relationship: 'self',
        }),
        ...more,
      }),
    );
  }
  // Its mail has the link that confirms it.
  askForChange(world, sampler(world)('noor_hashimi').id, {
    provider: 'qi_card',
    holder_relationship: null,
    phone: '07801234410',
  });
}
