declare const opaque: unique symbol;
/** Where something can be paid. `openGatewayCheckout` alone opens it, so that nobody pays twice. */
export type PayUrl = { readonly [opaque]: true };

export type PayoutProvider = 'qi_card' | 'zain_cash' | 'fib';
export type QiCardTarget = 'superqi_wallet' | 'card_account';
export type HolderRelationship = 'self' | 'parent' | 'spouse' | 'sibling' | 'child' | 'relative';

/** A change of a payout account that waits for its confirmation by e-mail. */
export type PendingPayoutChange = {
  phone_tail?: string | null;
  account_number_tail?: string | null;
  holder_name?: string | null;
  payout_target?: QiCardTarget | null;
  holder_relationship?: HolderRelationship | null;
  expires_at: string;
};

/** Besides the first three, the server sends what the provider and the account's state call for. */
export type PayoutAccount = {
  id: string;
  provider: PayoutProvider;
  status: 'verified' | 'pending' | 'suspended';
  qi_card_phone?: string | null;
  qi_card_holder_name?: string | null;
  qi_card_account_number?: string | null;
  qi_card_payout_target?: QiCardTarget | null;
  zain_cash_phone?: string | null;
  zain_cash_holder_name?: string | null;
  fib_phone?: string | null;
  fib_account_holder?: string | null;
  holder_relationship?: HolderRelationship | null;
  /** Payouts to a changed destination wait until then. */
  payout_hold_until?: string | null;
  /** Saved details that no longer pass the rules. */
  needs_update?: ('phone' | 'account_number')[] | null;
  pending_change?: PendingPayoutChange | null;
};

export type PaymentSummary = {
  available_balance?: number;
  clearing_balance?: number;
  next_clearance_at: string | null;
  card_clearance_days?: number;
  pending_payout: number;
  pending_escrow: number;
  /** When one of the two is missing, `pending_escrow` stands in. */
  pending_escrow_seller?: number;
  pending_escrow_buyer?: number;
  total_earned: number;
  total_platform_fees: number;
  total_paid_out: number;
  total_spent: number;
  total_refunded: number;
  transaction_count: number;
  transaction_count_buyer?: number;
  payment_accounts: PayoutAccount[];
};

export type TransactionType =
  | 'escrow_fund'
  | 'escrow_release'
  | 'escrow_refund'
  | 'platform_fee'
  | 'payout'
  | 'tip'
  | 'promotion'
  | 'chargeback'
  | 'chargeback_reversal'
  | 'penalty'
  | 'penalty_reversal';

export type TransactionStatus =
  'pending' | 'processing' | 'completed' | 'failed' | 'refunded' | 'cancelled';

export type Transaction = {
  id: string;
  transaction_type: TransactionType;
  /** "held": a buyer's money in escrow, as the seller sees it. */
  direction: 'in' | 'out' | 'held';
  status: TransactionStatus;
  amount: number;
  provider: string | null;
  description: string | null;
  created_at: string;
  transfer_reference: string | null;
  /** Last digits of where a payout went. */
  destination_tail: string | null;
  receipt_number: string | null;
};

export type Receipt = {
  kind: 'payment' | 'refund';
  receipt_number: string;
  date: string;
  payer_name: string;
  payer_email: string;
  transaction_id: string;
  paid_for: {
    /** Unknown kinds are shown as an order. */
    kind: 'order' | 'milestone' | 'tip' | 'promotion';
    title: string;
    ref: string;
    duration_days?: number;
    starts_at?: string;
    ends_at?: string;
    /** The promotion starts when the service is live again. */
    paused?: boolean;
  };
  method_en: string;
  method_ar: string;
  /** Number of the receipt that a refund reverses. */
  refund_of: string | null;
  tip_seller_amount: number | null;
  tip_platform_fee: number | null;
  gateway_reference: string | null;
  amount: number;
  service_fee: number;
  total: number;
};

export type PayoutRules = {
  qicard_account_number_min_digits: number;
  qicard_account_number_max_digits: number;
  /** The exact lengths allowed; empty: every length between the two bounds. */
  qicard_account_number_lengths?: number[];
  destination_hold_hours: number;
  change_link_ttl_hours: number;
  minimum_payout_iqd: number;
};

export type WalletCheck = {
  /** Ask the buyer whether they have a way to pay. */
  ask: boolean;
  /** How long an unpaid order is held. */
  hold_minutes: number;
};
