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

/** The SuperQi wallet; null when this build or this phone has none. */
export function walletApp(): WalletApp | null {
  const wallet = requireOptionalNativeModule<WalletApp & { installed: boolean }>('NuvelQiPay');
  return wallet?.installed && typeof wallet.payWithSuperQi === 'function' ? wallet : null;
}
