import type { Message } from '@/core/records/messages';
import { isRecord } from './messageKinds';

/** The kinds of first attachments for which the app has words of its own. */
const OFFPLATFORM_REMINDER_MARKER = 'offplatform_reminder';
const NUVEL_ADVICE_MARKER = 'nuvel_advice';

const firstOf = ({ attachments }: Pick<Message, 'attachments'>): unknown => attachments?.[0];

export function isOffPlatformReminder(message: Pick<Message, 'attachments'>): boolean {
  const first = firstOf(message);
  return isRecord(first) && first.type === OFFPLATFORM_REMINDER_MARKER;
}

/** Whose message set the reminder off. */
export function reminderPromptedBy(message: Pick<Message, 'attachments'>): string | null {
  const first = firstOf(message);
  return isRecord(first) && typeof first.prompted_by === 'string' ? first.prompted_by : null;
}

export function offPlatformReminderText(ar: boolean): string {
  return ar
    ? 'تذكير من نوفيل: أبقِ التواصل والدفع داخل نوفيل. الدفعات خارج نوفيل غير محمية بالضمان، ولا يستطيع نوفيل المساعدة في أي نزاع بشأنها.'
    : "Reminder from Nuvel: keep contact and payment on Nuvel. Payments made outside Nuvel aren't protected by escrow, and Nuvel can't help with a dispute about them.";
}

const ADVICE = {
  currency: [
    'تذكير من نوفيل: الأسعار والدفع على نوفيل بالدينار العراقي. إذا اتفقتما على سعر فضعاه في عرض السعر أو العرض المخصص داخل نوفيل بالدينار، فهو ما يُدفع ويحميه الضمان.',
    'Reminder from Nuvel: prices and payments on Nuvel are in Iraqi dinars. If you agreed a price, put it in the proposal or custom offer on Nuvel in IQD: that is what gets paid and protected by escrow.',
  ],
  credentials: [
    'تذكير من نوفيل: لا تشارك كلمة المرور أو رمز التحقق في المحادثة أبداً. إذا احتاج البائع الدخول إلى حساب (فيسبوك أو انستغرام مثلاً) فامنحه صلاحية من أدوات المنصة الرسمية مثل Meta Business Suite، وأزلها بعد انتهاء العمل.',
    "Reminder from Nuvel: never share a password or verification code in chat. If the seller needs access to an account (Facebook or Instagram, for example), grant a role through the platform's official tools such as Meta Business Suite, and remove it when the work is done.",
  ],
  free_work: [
    'تذكير من نوفيل: العمل يبدأ بعد التوظيف والدفع داخل نوفيل. إن أردتما تجربة أولاً، فاتفقا على مرحلة تجريبية صغيرة مدفوعة بدل عمل مجاني.',
    'Reminder from Nuvel: work starts once the hire is paid on Nuvel. To try first, agree a small paid trial milestone instead of free work.',
  ],
} as const;

export type NuvelAdviceKind = keyof typeof ADVICE;

export function nuvelAdviceKind(attachment: unknown): NuvelAdviceKind | null {
  if (!isRecord(attachment) || attachment.type !== NUVEL_ADVICE_MARKER) return null;
  const { kind } = attachment;
  return typeof kind === 'string' && Object.hasOwn(ADVICE, kind) ? (kind as NuvelAdviceKind) : null;
}

export function nuvelAdviceText(kind: NuvelAdviceKind, ar: boolean): string {
  return ADVICE[kind][ar ? 0 : 1];
}
