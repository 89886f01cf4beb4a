import type { Transaction } from '@/core/records/money';
import { bidiIsolate, isAr, t } from '@/core/words';
import type { PillTone } from '@/ui/Pill';

let dates: Intl.DateTimeFormat | undefined;

/** The system's formatter takes long to get ready: one serves all rows. */
export function formatTxDate(created_at: string): string {
  try {
    dates ??= new Intl.DateTimeFormat(isAr ? 'ar-IQ' : 'en-US', {
      year: 'numeric',
      month: 'short',
      day: 'numeric',
    });
    return dates.format(new Date(created_at));
  } catch {
    return created_at;
  }
}

/** Where a withdrawal went, and what proves it. */
export function transferLine({
  destination_tail: tail,
  transfer_reference: reference,
}: Transaction): string {
  return [
    tail && t(`إلى حساب ينتهي بـ ${bidiIsolate(tail)}`, `To account ending ${tail}`),
    reference && t(`رقم التحويل: ${bidiIsolate(reference)}`, `Transfer reference: ${reference}`),
  ]
    .filter(Boolean)
    .join(' · ');
}

const STATUS_TONES: Partial<Record<string, PillTone>> = {
  pending: 'warning',
  processing: 'brand',
  completed: 'success',
  failed: 'danger',
};

export const statusTone = (status: string): PillTone => STATUS_TONES[status] ?? 'neutral';
