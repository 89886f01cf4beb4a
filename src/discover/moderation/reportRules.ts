import { messagesApi } from '@/core/api/messagesApi';
import { t } from '@/core/words';
import { reportsApi } from './reportsApi';

export type ReportKind = 'service' | 'job' | 'user' | 'conversation';
export type ReportTarget = { kind: ReportKind; id: string };

export type ReportReason = { value: string; label: string; hint: string };

export const MAX_NOTE_LENGTH = 1000;
const MIN_OTHER_NOTE_LENGTH = 3;

type ReportableContent = {
  targetUser: { id: string };
  serviceId?: string;
  jobId?: string;
  conversationId?: string;
};

/** The most specific thing that is shown; the person only when there is nothing else. */
export function reportTarget(content: ReportableContent): ReportTarget {
  const { conversationId, serviceId, jobId, targetUser } = content;
  if (conversationId) return { kind: 'conversation', id: conversationId };
  if (serviceId) return { kind: 'service', id: serviceId };
  if (jobId) return { kind: 'job', id: jobId };
  return { kind: 'user', id: targetUser.id };
}

export const MENU_LABELS: Record<ReportKind, string> = {
  conversation: t('الإبلاغ عن المحادثة', 'Report conversation'),
  service: t('الإبلاغ عن الخدمة', 'Report service'),
  job: t('الإبلاغ عن المشروع', 'Report project'),
  user: t('الإبلاغ عن المستخدم', 'Report user'),
};

export const SHEET_TITLES: Record<ReportKind, string> = {
  conversation: t('الإبلاغ عن المحادثة', 'Report this conversation'),
  service: t('الإبلاغ عن هذه الخدمة', 'Report this service'),
  job: t('الإبلاغ عن هذا المشروع', 'Report this project'),
  user: t('الإبلاغ عن هذا المستخدم', 'Report this user'),
};

const fraudByPerson = {
  value: 'fraud',
  label: t('احتيال أو نصب', 'Fraud or scam'),
  hint: t('تضليل، عرض مزيف، انتحال شخصية', 'Misrepresentation, fake offer, impersonation'),
};
const harassment = {
  value: 'harassment',
  label: t('مضايقة', 'Harassment'),
  hint: t('إهانات، تهديدات، لغة مسيئة', 'Insults, threats, abusive language'),
};
const spamMessages = {
  value: 'spam',
  label: t('رسائل مزعجة', 'Spam'),
  hint: t('ترويج متكرر، رسائل غير ذات صلة', 'Repetitive promotions, irrelevant messages'),
};
const other = {
  value: 'other',
  label: t('أخرى', 'Other'),
  hint: t('اشرح في الحقل أدناه', 'Describe in the note below'),
};

const listingReasons: readonly ReportReason[] = [
  {
    value: 'inappropriate_content',
    label: t('محتوى غير لائق أو للبالغين', 'Inappropriate or NSFW content'),
    hint: t('محتوى جنسي أو عنف أو صور مزعجة', 'Sexual content, violence, or shocking imagery'),
  },
  {
    value: 'spam',
    label: t('إزعاج أو جودة منخفضة', 'Spam or low quality'),
    hint: t('خدمة مكرّرة أو مضلّلة أو بلا محتوى حقيقي', 'Duplicate, misleading, or no real content'),
  },
  {
    value: 'fraud',
    label: t('احتيال أو نصب', 'Fraud or scam'),
    hint: t(
      'وعود كاذبة أو انتحال أو طلب دفع خارج المنصة',
      'False promises, impersonation, or off-platform payment',
    ),
  },
  {
    value: 'intellectual_property',
    label: t('انتهاك حقوق الملكية الفكرية', 'Copyright or IP violation'),
    hint: t('يستخدم أعمالاً أو علامات لا يملكها', 'Uses work or marks they do not own'),
  },
  other,
];

export const REPORT_REASONS: Record<ReportKind, readonly ReportReason[]> = {
  service: listingReasons,
  job: listingReasons,
  user: [
    harassment,
    spamMessages,
    fraudByPerson,
    {
      value: 'fake_account',
      label: t('حساب مزيف', 'Fake account'),
      hint: t('ينتحل شخصاً أو جهة أخرى', 'Impersonates another person or business'),
    },
    {
      value: 'inappropriate_content',
      label: t('محتوى غير لائق', 'Inappropriate content'),
      hint: t('صور أو نصوص مسيئة في الملف الشخصي', 'Offensive images or text on the profile'),
    },
    other,
  ],
  conversation: [
    spamMessages,
    harassment,
    {
      value: 'off_platform',
      label: t('محاولة خارج المنصة', 'Off-platform contact'),
      hint: t(
        'طلب واتساب أو تلغرام أو هاتف أو دفع خارج نوفيل',
        'Asked for WhatsApp, Telegram, phone, or payment outside Nuvel',
      ),
    },
    fraudByPerson,
    other,
  ],
};

export const needsNote = (reason: string | null): boolean => reason === other.value;

export function canSubmitReport(reason: string | null, note: string): boolean {
  if (reason === null) return false;
  return !needsNote(reason) || note.trim().length >= MIN_OTHER_NOTE_LENGTH;
}

export function submitReport(target: ReportTarget, reason: string, note: string): Promise<unknown> {
  const description = note.trim();
  if (target.kind === 'conversation') {
    const text = description ? `${reason}: ${description}` : reason;
    return messagesApi.reportConversation(target.id, text);
  }
  return reportsApi.submit({
    report_type: target.kind,
    target_id: target.id,
    reason,
    ...(description && { description }),
  });
}
