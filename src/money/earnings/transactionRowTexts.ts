import { dateFormat } from '@/core/dates';
import type { Transaction } from '@/core/records/money';
import { bidiIsolate, t } from '@/core/words';
import type { PillTone } from '@/ui/Pill';

const txDate = dateFormat({ year: 'numeric', month: 'short', day: 'numeric' });
export const formatTxDate = (created_at: string): string => txDate(created_at) || created_at;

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
