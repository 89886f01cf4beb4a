import { bidiIsolate, numberFormat } from '@/core/words';

export type MilestoneContext = {
  contractTitle?: string;
  /** From 1. */
  milestoneNumber?: number;
  milestoneCount?: number;
  sellerName?: string;
  ar: boolean;
};

/** Which milestone of what is being paid, and to whom; null when nothing of it is known. */
export function milestoneContextLine({
  contractTitle = '',
  milestoneNumber: number,
  milestoneCount: count,
  sellerName = '',
  ar,
}: MilestoneContext): string | null {
  const { format } = numberFormat(ar);
  const seller = sellerName.trim();
  const items = [
    contractTitle.trim(),
    number &&
      count &&
      number <= count &&
      (ar ? `المرحلة ${format(number)} من ${format(count)}` : `Milestone ${number} of ${count}`),
    seller && (ar ? `البائع: ${bidiIsolate(seller)}` : `Seller: ${seller}`),
  ];
  return items.filter(Boolean).join(' · ') || null;
}
