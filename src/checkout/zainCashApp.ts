import { distributionChannel, hasGms } from '@/core/config';
import { ZAIN_CASH_APP_URL, ZAIN_CASH_SITE_URL } from './paymentHosts';

/** Where to get the wallet: phones without Google's store are sent to its web site. */
export function zainCashAppUrl(): string {
  const hasPlayStore = distributionChannel() !== 'huawei' && hasGms();
  return hasPlayStore ? ZAIN_CASH_APP_URL : ZAIN_CASH_SITE_URL;
}
