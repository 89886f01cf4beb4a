import type { DisputeStatus } from '@/core/records/orders';

type Label = { ar: string; en: string };

const STATUS_LABELS: Record<DisputeStatus, Label> = {
  open: { ar: 'مفتوح، بانتظار المراجعة', en: 'Open, waiting for review' },
  under_review: { ar: 'قيد المراجعة لدى فريق نوفيل', en: 'Being reviewed by the Nuvel team' },
  resolved_refund: { ar: 'حُسم: أُعيد المبلغ للمشتري', en: 'Resolved: refunded to the buyer' },
  resolved_release: { ar: 'حُسم: حُوّل المبلغ للبائع', en: 'Resolved: paid to the seller' },
  resolved_split: {
    ar: 'حُسم: قُسّم المبلغ بين الطرفين',
    en: 'Resolved: split between both sides',
  },
  cancelled: { ar: 'أُغلق النزاع', en: 'Dispute closed' },
};

export function disputeStatusLabel(status: string): Label {
  return STATUS_LABELS[status as DisputeStatus] ?? { ar: status, en: status };
}

/** Stands within a sentence. */
export function disputeRoleLabel(role: string | undefined): Label {
  return role === 'freelancer'
    ? { ar: 'البائع', en: 'the seller' }
    : { ar: 'المشتري', en: 'the buyer' };
}
