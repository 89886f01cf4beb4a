import { SITE_HOST, SITE_ORIGIN } from '@/core/config';
import { isSandboxBuild } from '@/device/sandboxBuild';

/** The local marketplace plays the payment companies on names below its own. */
const standIn = (name: string) => (isSandboxBuild ? `${name}.localhost` : null);

const settings = {
  zainCash: process.env.EXPO_PUBLIC_ZAIN_CASH_DOMAIN || 'zaincash.example',
  zainCashSite: process.env.EXPO_PUBLIC_ZAIN_CASH_SITE_URL || 'https://zaincash.example',
  zainCashApp: process.env.EXPO_PUBLIC_ZAIN_CASH_APP_URL || 'https://zaincash.example/app',
  qiCard: process.env.EXPO_PUBLIC_QI_CARD_DOMAIN || 'qicard.example',
  qiCardPayments: process.env.EXPO_PUBLIC_QI_CARD_PAYMENT_HOST || 'pay.qicard.example',
  qiCardTrials: process.env.EXPO_PUBLIC_QI_CARD_SANDBOX_HOST || 'pay-sandbox.qicard.example',
  superQi: process.env.EXPO_PUBLIC_SUPERQI_LINK_HOST || 'superqi.qicard.example',
  cards: process.env.EXPO_PUBLIC_CARD_GATEWAY_DOMAIN || 'cards.example',
  fib: process.env.EXPO_PUBLIC_FIB_DOMAIN || 'fib.example',
};

const ZAIN_CASH_DOMAIN = standIn('zaincash') ?? settings.zainCash;
const QI_CARD_DOMAIN = standIn('qicard') ?? settings.qiCard;
const CARD_GATEWAY_DOMAIN = standIn('switch') ?? settings.cards;
const FIB_DOMAIN = standIn('fib') ?? settings.fib;

/** Where somebody without a Zain Cash wallet gets one: its page in the app store, and its web site. */
export const ZAIN_CASH_SITE_URL = isSandboxBuild
  ? SITE_ORIGIN.replace('//', '//zaincash.')
  : settings.zainCashSite;
export const ZAIN_CASH_APP_URL = isSandboxBuild
  ? `${ZAIN_CASH_SITE_URL}/app`
  : settings.zainCashApp;

/** Hosts whose payments can also be made in the SuperQi wallet. */
export const QI_CARD_PAYMENT_HOSTS = [
  standIn('pay.qicard') ?? settings.qiCardPayments,
  settings.qiCardTrials,
];
/** Its links open the SuperQi wallet. */
export const SUPERQI_LINK_HOST = standIn('superqi.qicard') ?? settings.superQi;

/** Where payment pages send the buyer back to. */
export const RETURN_HOSTS = [SITE_HOST, `www.${SITE_HOST}`];

const isUnder = (host: string, domain: string) => host === domain || host.endsWith(`.${domain}`);

export const isZainCashHost = (host: string) => isUnder(host, ZAIN_CASH_DOMAIN);
export const isQiCardHost = (host: string) => isUnder(host.toLowerCase(), QI_CARD_DOMAIN);

function isSiteHost(host: string): boolean {
  // Every other site of the local marketplace lives below its name, too.
  return isSandboxBuild ? host === SITE_HOST : isUnder(host, SITE_HOST);
}

/** A host on which a buyer may be asked to pay. */
export function isKnownGatewayHost(host: string): boolean {
  const name = host.toLowerCase();
  return (
    isZainCashHost(name) ||
    isQiCardHost(name) ||
    isUnder(name, CARD_GATEWAY_DOMAIN) ||
    isUnder(name, FIB_DOMAIN) ||
    isSiteHost(name)
  );
}
