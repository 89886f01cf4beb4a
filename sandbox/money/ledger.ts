/** Every movement of money, one row for each person who sees it. Receipts and earnings read them. */
import type { Transaction, TransactionType } from '@/core/records/money';
import { notify } from '../notifications';
import { DAY_MS, defineTable, type World } from '../world';

export interface Movement extends Transaction {
  user_id: string;
  order_id: string | null;
  milestone_id: string | null;
  payment_id: string | null;
}

export const movements = defineTable<Movement>('transactions', {
  make: (world, id) => ({ ...blankMovement(world), id }),
});

const blankMovement = (world: World): Movement => ({
  id: '',
  user_id: '',
  transaction_type: 'escrow_release',
  direction: 'in',
  status: 'completed',
  amount: 0,
  provider: null,
  description: null,
  created_at: world.iso(),
  transfer_reference: null,
  destination_tail: null,
  receipt_number: null,
  order_id: null,
  milestone_id: null,
  payment_id: null,
});

type Entry = Pick<Movement, 'user_id' | 'direction' | 'amount'> &
  Partial<Movement> & { transaction_type: TransactionType };

/** Who paid can prove it, and so can who got it back. */
const RECEIPTS: Partial<Record<TransactionType, Movement['direction']>> = {
  escrow_fund: 'out',
  tip: 'out',
  promotion: 'out',
  escrow_refund: 'in',
};

const REFUND_MS = DAY_MS;

/** A refund is a day on its way. */
const isUnderWay = (world: World, { transaction_type, created_at = world.iso() }: Entry) =>
  transaction_type === 'escrow_refund' && Date.parse(created_at) + REFUND_MS > world.now();

/** What is "held" is "pending" here for as long as it is held. */
export function book(world: World, entry: Entry): Movement {
  const id = world.id();
  const hasReceipt = RECEIPTS[entry.transaction_type] === entry.direction;
  return movements(world).add({
    ...blankMovement(world),
    id,
    status: isUnderWay(world, entry) ? 'pending' : 'completed',
    receipt_number: hasReceipt ? `RCP-${id.slice(0, 8).toUpperCase()}` : null,
    ...entry,
  });
}

/** The money that goes back has arrived. */
export function completeRefunds(world: World): void {
  world.whenDue(() => {
    for (const one of movements(world).all()) {
      const isRefund = one.transaction_type === 'escrow_refund' && one.status === 'pending';
      if (!isRefund || isUnderWay(world, one)) continue;
      one.status = 'completed';
      notify(world, one.user_id, {
        type: 'payment_received',
        title: ['عاد إليك مبلغك', 'Your refund has arrived'],
        message: [
          'عاد المبلغ إلى وسيلة الدفع نفسها.',
          'The money is back on the same payment method.',
        ],
        link_type: 'payment_receipt',
        link_id: one.id,
      });
    }
    return false;
  });
}

export const PLATFORM_FEE_PERCENT = 10;

/** A whole number of dinars; a half goes up. */
export const percentOf = (amount: number, percent: number) => Math.round((amount * percent) / 100);

/** What reaches a seller is booked without the fee; the fee stands beside it, to be read. */
export function bookEarning(
  world: World,
  entry: Omit<Entry, 'direction'> & { transaction_type: 'escrow_release' | 'tip' },
): void {
  const fee = percentOf(entry.amount, PLATFORM_FEE_PERCENT);
  book(world, { ...entry, direction: 'in', amount: entry.amount - fee });
  book(world, {
    ...entry,
    transaction_type: 'platform_fee',
    direction: 'out',
    amount: fee,
    provider: null,
    description: `Platform fee (${PLATFORM_FEE_PERCENT}%)`,
  });
}

const EARNED: TransactionType[] = [
  'escrow_release',
  'tip',
  'chargeback_reversal',
  'penalty_reversal',
];
const TAKEN: TransactionType[] = ['payout', 'chargeback', 'penalty'];

/** What a seller has earned and not received yet: available, clearing or on its way. */
export function unpaidEarnings(world: World, userId: string): number {
  return movements(world)
    .filter((one) => one.user_id === userId)
    .reduce((sum, { transaction_type, direction, status, amount }) => {
      if (status === 'failed' || status === 'cancelled') return sum;
      if (direction === 'in' && EARNED.includes(transaction_type)) return sum + amount;
      const isThere = direction === 'out' && TAKEN.includes(transaction_type);
      return isThere && status === 'completed' ? sum - amount : sum;
    }, 0);
}
