import { useNow } from '@/core/useNow';

const SECOND_MS = 1000;
const MINUTE_MS = 60_000;

/** The time for what is drawn of an offer. It moves by the minute, and by the second towards the end. */
export function useOfferNow(expiresAt: string | undefined): number {
  const minute = useNow(MINUTE_MS);
  const left = Date.parse(expiresAt ?? '') - minute;
  return useNow(left > 0 && left <= MINUTE_MS ? SECOND_MS : MINUTE_MS);
}
