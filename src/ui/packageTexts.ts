import type { ServicePackage } from '@/core/records/services';
import { AR_UNITS, counted, t } from '@/core/words';

const TIER_LABELS: Record<string, string> = {
  basic: t('أساسي', 'Basic'),
  standard: t('قياسي', 'Standard'),
  premium: t('مميّز', 'Premium'),
};

/** Empty for a tier that buyers never see. */
export function formatTier(tier: string): string {
  return TIER_LABELS[tier] ?? '';
}

export function daysText(days: number): string {
  return counted(days, AR_UNITS.day, 'day');
}

export function revisionsText(revisions: number): string {
  if (revisions < 0) return t('تعديلات غير محدودة', 'Unlimited revisions');
  if (revisions === 0) return t('بدون تعديلات', 'No revisions');
  return counted(revisions, AR_UNITS.revision, 'revision');
}

/** What anybody may order: a "custom" package belongs to one buyer's offer. */
export function publicPackages(packages: readonly ServicePackage[]): ServicePackage[] {
  return packages.filter(({ tier }) => tier !== 'custom');
}
