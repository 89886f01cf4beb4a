import { paymentsApi } from '@/core/api/paymentsApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { PayoutRules } from '@/core/records/money';
import { minimumPayout } from './payoutRules';
import { DEFAULT_PAYOUT_RULES } from './payoutSetup/accountNumber';

/** The server's rules; what it doesn't tell stays as it is by default. */
export function usePayoutRules(): PayoutRules {
  const { value = DEFAULT_PAYOUT_RULES } = useServerRead<PayoutRules>('payout-rules', {
    ask: async () => withDefaults(await paymentsApi.getPayoutRules()),
    keptMs: Number.POSITIVE_INFINITY,
  });
  return value;
}

export const useMinimumPayout = () => minimumPayout(usePayoutRules().minimum_payout_iqd);

function withDefaults(answer: Partial<PayoutRules> | null): PayoutRules {
  const told = Object.entries(answer ?? {}).filter(([, value]) => value != null);
  return { ...DEFAULT_PAYOUT_RULES, ...Object.fromEntries(told) };
}
