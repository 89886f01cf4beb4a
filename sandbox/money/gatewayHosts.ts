import type { CheckoutProvider } from '@/core/records/orders';
import type { World } from '../world';
import type { PaymentRow } from './payments';

/** Where the stand-ins of the payment companies live. */
export const GATEWAY_NAMES: Readonly<Record<CheckoutProvider, string>> = {
  qi_card: 'pay.qicard.localhost',
  zain_cash: 'pay.zaincash.localhost',
  switch: 'pay.switch.localhost',
  fib: 'pay.fib.localhost',
};

/** Their own sites, a wallet's links, and a site that has nothing to do with any payment. */
export const OTHER_SITES = {
  qi_card_wallet: 'superqi.qicard.localhost',
  zain_cash: 'zaincash.localhost',
  stranger: 'prizes.localhost',
} as const;

export const siteAt = (world: World, name: string) => world.site.replace('localhost', name);

export const gatewayHost = (world: World, provider: CheckoutProvider) =>
  siteAt(world, GATEWAY_NAMES[provider]);

/** Below the name of the payment company. */
export const PAGE_PATHS: Readonly<Record<CheckoutProvider, string>> = {
  qi_card: '/api/v1/payment/',
  zain_cash: '/pay/',
  switch: '/pay/',
  fib: '/pay/',
};

export const pageOfPayment = (world: World, { provider, id }: PaymentRow) =>
  provider ? gatewayHost(world, provider) + PAGE_PATHS[provider] + id : null;
