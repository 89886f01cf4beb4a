import { payoutAccounts } from '../money/earnings';
import { HOUR_MS, idFor, type World } from '../world';
import { sampler } from './people';

/** Sellers who can be paid out. The one who buys too has just changed where to. */
export function addPayoutAccounts(world: World): void {
  for (const username of ['ali_saadi', 'maryam_hussein', 'noor_hashimi', 'omar_dulaimi']) {
    const owner = sampler(world)(username);
    payoutAccounts(world).add({
      id: idFor(`payout accounts/${username}`),
      user_id: owner.id,
      provider: 'qi_card',
      status: 'verified',
      qi_card_phone: '07701234567',
      qi_card_holder_name: `${owner.first_name} ${owner.last_name}`,
      qi_card_payout_target: 'superqi_wallet',
      holder_relationship: 'self',
      payout_hold_until: username === 'maryam_hussein' ? world.iso(30 * HOUR_MS) : null,
    });
  }
}
