import type {
  HolderRelationship,
  PaymentSummary,
  PayoutAccount,
  PayoutProvider,
  PayoutRules,
  QiCardTarget,
  Receipt,
  Transaction,
  TransactionStatus,
  WalletCheck,
} from '../records/money';
import type { EscrowStatus } from '../records/projects';
import { api, bodyOf, wholeAnswer } from './client';
import { errorAnswer } from './errorBody';
import { path } from './path';
import { withListsOf } from './tidyAnswer';

/** How a payment ended, asked by the reference that the gateway returned with. */
export type PaymentOutcome = {
  status: TransactionStatus;
  refunded: boolean;
  escrow_status: EscrowStatus | null;
  hire_checkout_state: string | null;
  hire_checkout_job_id: string | null;
  offer_conversation_id: string | null;
  transaction_id: string | null;
  amount: number;
  provider: string | null;
};

/** What the SuperQi wallet needs to take over a Qi Card payment. */
export type QiCardWalletPayment = {
  payment_id: string;
  request_id: string;
  amount: string | number;
  currency: string;
  account_id: string;
  base_url: string;
  public_key: string;
  /** The payment's reference. */
  order_ref?: string | null;
};

export type TransactionQuery = {
  include_pending?: boolean;
  side?: 'buyer' | 'seller';
  page?: number;
  page_size?: number;
};

/** Those that earnings can be sent to; FIB accounts are only held from earlier days. */
export type PaidProvider = Exclude<PayoutProvider, 'fib'>;

/** A new payout account, or what a saved one lacks. */
export type PayoutAccountPayload = {
  provider: PaidProvider;
  holder_relationship: HolderRelationship | null;
  qi_card_phone?: string;
  qi_card_holder_name?: string;
  qi_card_account_number?: string;
  qi_card_payout_target?: QiCardTarget;
  zain_cash_phone?: string;
  zain_cash_holder_name?: string;
};

/** Only what is to be another than saved. */
export type PayoutChangePayload = {
  provider: PaidProvider;
  holder_relationship: HolderRelationship | null;
  phone?: string;
  payout_target?: QiCardTarget;
  account_number?: string;
  holder_name?: string;
};

export const paymentsApi = {
  getOutcome: (reference: string) =>
    bodyOf(api.get<PaymentOutcome>(path`/payments/outcome/${reference}`)),
  /** The same for an order, whose payment the server may know by its older name. */
  getOrderOutcome: async (orderId: string): Promise<PaymentOutcome> => {
    try {
      return await paymentsApi.getOutcome(`service-order-${orderId}`);
    } catch (failure) {
      if (errorAnswer(failure)?.status !== 404) throw failure;
      return paymentsApi.getOutcome(`gig-order-${orderId}`);
    }
  },
  getQiCardWalletPayment: (paymentId: string) =>
    bodyOf(
      api.get<QiCardWalletPayment>(path`/payments/qi-card/sdk/${paymentId}`, { asSent: true }),
    ),
  getReceipt: (id: string) => bodyOf(api.get<Receipt>(path`/payments/receipts/${id}`)),
  getSummary: () => bodyOf(api.get<PaymentSummary>('/payments/summary')),
  getTransactions: (query: TransactionQuery = {}) =>
    withListsOf(
      bodyOf(
        api.get<{ transactions: Transaction[]; total: number; page: number }>(
          '/payments/transactions',
          { params: query },
        ),
      ),
      'transactions',
    ),

  getAccounts: () => bodyOf(api.get<PayoutAccount[]>('/payments/accounts')),
  setupAccount: async (account: PayoutAccountPayload): Promise<void> => {
    await wholeAnswer(
      api.post<object>('/payments/accounts', account),
      (body) => Object.keys(body).length,
    );
  },
  /** Gives the address that received the link for confirming the change. */
  requestPayoutChange: (change: PayoutChangePayload) =>
    bodyOf(
      wholeAnswer(
        api.post<{ sent_to: string }>('/payments/accounts/change-requests', change),
        ({ sent_to }) => sent_to,
      ),
    ),
  cancelPayoutChange: async (provider: PaidProvider): Promise<void> => {
    await api.delete(path`/payments/accounts/change-requests/${provider}`);
  },
  getPayoutRules: () => bodyOf(api.get<PayoutRules>('/payments/payout-rules')),
  requestPayout: (payout: { amount: number; payment_account_id: string }): Promise<unknown> =>
    bodyOf(api.post('/payments/payout', payout)),

  walletCheck: () => bodyOf(api.get<WalletCheck>('/payments/wallet-check')),
  answerWalletCheck: (hasWallet: boolean, context: 'service_order' | 'hire'): Promise<unknown> =>
    bodyOf(api.post('/payments/wallet-check', { has_wallet: hasWallet, context, mobile: true })),
};
