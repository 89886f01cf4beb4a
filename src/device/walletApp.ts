import { requireOptionalNativeModule } from 'expo';

export type SuperQiPayRequest = {
  paymentId: string;
  requestId: string;
  amount: string | number;
  currency: string;
  accountId: string;
  baseUrl: string;
  publicKey: string;
  language: 'ar' | 'en';
  dark: boolean;
};

export type SuperQiPayResult = {
  /** "success", "closed", or another text: the payment failed. */
  status: string;
  message?: string;
};

export type WalletApp = {
  /** Rejects when the wallet can't be asked at all. */
  payWithSuperQi(request: SuperQiPayRequest): Promise<SuperQiPayResult>;
};

type QiPayModule = {
  installed: boolean;
  payWithSuperQi?: WalletApp['payWithSuperQi'];
};

/** The SuperQi wallet; null when this build or this phone has none. */
export function walletApp(): WalletApp | null {
  const wallet = requireOptionalNativeModule<QiPayModule>('NuvelQiPay');
  const pay = wallet?.payWithSuperQi;
  if (!wallet?.installed || typeof pay !== 'function') return null;
  return {
    // The phone's side takes texts; an amount keeps its digits that way.
    payWithSuperQi: (request) => pay({ ...request, amount: String(request.amount) }),
  };
}
