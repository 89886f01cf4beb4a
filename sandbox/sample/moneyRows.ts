import type { TransactionType } from '@/core/records/money';
import { services } from '../marketplace';
import { promotionPayments } from '../money/history';
import { book, type Movement, movements } from '../money/ledger';
import { startPayment } from '../money/payments';
import { accounts, DAY_MS, idFor, type World } from '../world';
import { sampler } from './people';

type Row = [
  daysAgo: number,
  transaction_type: TransactionType,
  direction: Movement['direction'],
  amount: number,
  more?: Partial<Movement>,
];

/** What orders bring about by themselves only now and then. */
const RARE_ROWS: Row[] = [
  [96, 'chargeback', 'out', 22_500, { description: 'Service order: شعار لمقهى' }],
  [74, 'chargeback_reversal', 'in', 22_500, { description: 'Service order: شعار لمقهى' }],
  [61, 'penalty', 'out', 15_000],
  [58, 'penalty_reversal', 'in', 15_000],
  [40, 'payout', 'out', 20_000, { destination_tail: '4567', transfer_reference: 'TRF-5C0E91A2' }],
  [33, 'payout', 'out', 15_000, { status: 'failed' }],
];

const PROMOTION_DAYS = 7;

/** Money rows of every kind for those who sell, besides what their orders earned. */
export function addMoneyRows(world: World): void {
  const person = sampler(world);
  for (const username of ['ali_saadi', 'maryam_hussein']) {
    const seller = person(username);
    for (const [daysAgo, transaction_type, direction, amount, more] of RARE_ROWS)
      book(world, {
        user_id: seller.id,
        transaction_type,
        direction,
        amount,
        created_at: world.iso(-daysAgo * DAY_MS),
        ...more,
      });
    promoteService(world, seller.id);
  }
  for (const username of ['sara_jubouri', 'maryam_hussein'])
    addAttempts(world, person(username).id);
}

/** Payments that came to nothing. */
function addAttempts(world: World, buyerId: string): void {
  for (const [daysAgo, status] of [
    [9, 'failed'],
    [12, 'cancelled'],
  ] as const) {
    const payment = startPayment(world, {
      reference: `service-order-${idFor(`attempts/${buyerId}/${status}`)}`,
      payer_id: buyerId,
      amount: 35_000,
      title: 'Logo animation for the start of your videos',
      provider: 'zain_cash',
    });
    const created_at = world.iso(-daysAgo * DAY_MS);
    Object.assign(payment, { status, created_at, returned_at: created_at });
  }
}

function promoteService(world: World, sellerId: string): void {
  const service = services(world).find(
    (one) => one.freelancer_id === sellerId && one.status === 'active',
  );
  if (!service) return;
  const begins = -20 * DAY_MS;
  const { id } = book(world, {
    user_id: sellerId,
    transaction_type: 'promotion',
    direction: 'out',
    amount: 10_000,
    provider: 'zain_cash',
    description: `Nuvel payment ${service.title}`,
    created_at: world.iso(begins),
  });
  promotionPayments(world).add({
    id,
    service_id: service.id,
    duration_days: PROMOTION_DAYS,
    starts_at: world.iso(begins),
    ends_at: world.iso(begins + PROMOTION_DAYS * DAY_MS),
    paused: false,
  });
}

// ---- A long history, for measurements ----

const longHistory = (world: World) => {
  const owner = accounts(world).named('both@nuvel.test');
  return movements(world).filter((one) => one.user_id === owner?.id);
};

export const moneyRowCount = (world: World) => longHistory(world).length;

const PATTERN: Row[] = [
  [0, 'escrow_fund', 'held', 60_000, { provider: 'qi_card', description: 'Service order: شعار' }],
  [0, 'escrow_release', 'in', 54_000, { provider: 'qi_card', description: 'Service order: شعار' }],
  [0, 'platform_fee', 'out', 6000, { description: 'Platform fee (10%)' }],
  [0, 'tip', 'in', 9000, { provider: 'zain_cash', description: 'Service order: شعار' }],
  [0, 'escrow_fund', 'out', 25_000, { provider: 'zain_cash', description: 'Service order: Logo' }],
  [0, 'payout', 'out', 40_000, { destination_tail: '4567', transfer_reference: 'TRF-7F31' }],
];

/** Rows of both sides until the one who buys and sells has that many. */
export function growMoneyRows(world: World, wanted: number): void {
  const owner = accounts(world).named('both@nuvel.test');
  const known = moneyRowCount(world);
  for (let i = 0; owner && i < wanted - known; i++) {
    const [, transaction_type, direction, amount, more] = PATTERN[i % PATTERN.length]!;
    book(world, {
      user_id: owner.id,
      transaction_type,
      direction,
      amount,
      created_at: world.iso(-(100 + i / 2) * DAY_MS),
      ...more,
    });
  }
}
