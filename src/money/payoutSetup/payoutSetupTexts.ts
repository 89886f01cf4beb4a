import { dateFormat } from '@/core/dates';
import type { PayoutAccount, PayoutProvider } from '@/core/records/money';
import { bidiIsolate, formatCount, t } from '@/core/words';
import type { IconName } from '@/ui/Icon';
import type { StatusTone } from '@/ui/StatusPill';

const PROVIDERS: Record<PayoutProvider, { label: string; icon: IconName }> = {
  qi_card: { label: t('كي كارد', 'Qi Card'), icon: 'payout' },
  zain_cash: { label: t('زين كاش', 'Zain Cash'), icon: 'phone' },
  fib: { label: 'FIB', icon: 'bank' },
};

/** One that this version doesn't know keeps the server's own name for it. */
const describe = (provider: string): { label: string; icon: IconName } =>
  Object.hasOwn(PROVIDERS, provider)
    ? PROVIDERS[provider as PayoutProvider]
    : { label: provider || t('غير معروفة', 'Unknown'), icon: 'payout' };

export const providerLabel = (provider: string) => describe(provider).label;
export const providerIcon = (provider: string) => describe(provider).icon;

const STATUSES: Record<PayoutAccount['status'], { label: string; tone: StatusTone }> = {
  verified: { label: t('معتمد', 'Approved'), tone: 'done' },
  pending: { label: t('قيد المراجعة', 'Pending review'), tone: 'active' },
  suspended: { label: t('موقوف', 'Suspended'), tone: 'danger' },
};

export function accountStatus(status: string): { label: string; tone: StatusTone } {
  return Object.hasOwn(STATUSES, status)
    ? STATUSES[status as PayoutAccount['status']]
    : { label: t('غير معروفة', 'Unknown'), tone: 'active' };
}

/** As the phone's own clock has it. */
export const accountDate = (iso: string): string => date(iso) || iso;
const date = dateFormat({ dateStyle: 'medium', timeStyle: 'short' }, 'en-GB');

export const hoursText = (hours: number) => t(formatCount(hours), String(hours));

export function linkSentNotice(address: string): string {
  return t(
    `أرسلنا رابط تأكيد إلى ${bidiIsolate(address)}. افتحه من بريدك. لن يتغيّر شيء حتى تضغطه.`,
    `We emailed a confirmation link to ${address}. Open it from your email. Nothing changes until you click it.`,
  );
}
