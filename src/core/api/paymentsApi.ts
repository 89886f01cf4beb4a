import type {
  PaymentSummary,
  PayoutAccount,
  PayoutProvider,
  PayoutRules,
  Receipt,
  Transaction,
  TransactionStatus,
  WalletCheck,
} from '../records/money';
import type { EscrowStatus } from '../records/projects';
import { api } from './client';
import { path } from './path';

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

export type TransactionQuery = {
  include_pending?: boolean;
  side?: 'buyer' | 'seller';
  page?: number;
  page_size?: number;
};

/** The provider, who holds the account, and the provider's own fields. */
export type PayoutDestination = { provider: PayoutProvider } & Record<string, unknown>;

export const paymentsApi = {
  getOutcome: async (reference: string) =>
    (await api.get<PaymentOutcome>(path`/payments/outcome/${reference}`)).data,
  getReceipt: async (id: string) => (await api.get<Receipt>(path`/payments/receipts/${id}`)).data,
  getSummary: async () => (await api.get<PaymentSummary>('/payments/summary')).data,
  getTransactions: async (query: TransactionQuery = {}) =>
    (
      await api.get<{ transactions: Transaction[]; total: number; page: number }>(
        '/payments/transactions',
        { params: query },
      )
    ).data,

  getAccounts: async () => (await api.get<PayoutAccount[]>('/payments/accounts')).data,
  setupAccount: async (destination: PayoutDestination): Promise<unknown> =>
    (await api.post('/payments/accounts', destination)).data,
  /** Gives the address that received the link for confirming the change. */
  requestPayoutChange: async (destination: PayoutDestination) =>
    (await api.post<{ sent_to: string }>('/payments/accounts/change-requests', destination)).data,
  cancelPayoutChange: async (provider: PayoutProvider): Promise<void> => {
    await api.delete(path`/payments/accounts/change-requests/${provider}`);
  },
  getPayoutRules: async () => (await api.get<PayoutRules>('/payments/payout-rules')).data,
  requestPayout: async (payout: { amount: number; payment_account_id: string }): Promise<unknown> =>
    (await api.post('/payments/payout', payout)).data,

  walletCheck: async () => (await api.get<WalletCheck>('/payments/wallet-check')).data,
  answerWalletCheck: async (
    hasWallet: boolean,
    context: 'service_order' | 'hire',
  ): Promise<unknown> =>
    (await api.post('/payments/wallet-check', { has_wallet: hasWallet, context, mobile: true }))
      .data,
};
