import { formatCount, numberFormat, t } from '@/core/words';

const isUnlimitedRevisions = (left: number): boolean => left < 0;

export function revisionsLeftValue(left: number): string {
  return isUnlimitedRevisions(left) ? t('غير محدودة', 'Unlimited') : formatCount(left);
}

export function requestRevisionBlockReason(left: number): string | null {
  return left === 0
    ? t('استُخدمت كل التعديلات المشمولة في الباقة.', 'All the revisions in this package are used.')
    : null;
}

export function requestRevisionLabel(left: number): string {
  if (isUnlimitedRevisions(left)) {
    return t('طلب تعديل (تعديلات غير محدودة)', 'Request revision (unlimited revisions)');
  }
  return t(
    `طلب تعديل (${arabicRevisionsLeft(left)})`,
    `Request revision (${left === 0 ? 'none' : left} left)`,
  );
}

function arabicRevisionsLeft(left: number): string {
  if (left === 0) return 'لا تعديلات متبقية';
  if (left === 1) return 'متبقٍّ: تعديل واحد';
  if (left === 2) return 'متبقٍّ: تعديلان';
  return `متبقٍّ: ${numberFormat(true).format(left)} ${left <= 10 ? 'تعديلات' : 'تعديلاً'}`;
}
