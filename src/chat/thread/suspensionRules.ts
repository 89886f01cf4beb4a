import { errorAnswer } from '@/core/api/errorBody';
import { dateFormat } from '@/core/dates';
import { t } from '@/core/words';

/** Who shared contact details again and again cannot write to people they have no order with. */
export type ChatSuspension = {
  /** Null when the server did not say. */
  until: string | null;
};

export function activeSuspension(
  until: string | null | undefined,
  now: number,
): ChatSuspension | null {
  return until && Date.parse(until) > now ? { until } : null;
}

export function chatSuspensionFromError(failure: unknown): ChatSuspension | null {
  const answer = errorAnswer(failure);
  if (!answer) return null;
  const { status, body } = answer;
  if (status !== 423 && !(status === 400 && body.code === 'suspended')) return null;
  return { until: typeof body.suspended_until === 'string' ? body.suspended_until : null };
}

export function suspensionMsLeft({ until }: ChatSuspension, now: number): number | null {
  const left = Date.parse(until ?? '') - now;
  return left > 0 ? left : null;
}

const moment = dateFormat({
  month: 'short',
  day: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
  hour12: true,
});

export function chatSuspensionMessage({ until }: ChatSuspension): string {
  const when = moment(until);
  if (!when) {
    return t(
      'تم تعليق محادثاتك مؤقتاً بسبب تكرار مشاركة معلومات اتصال خارج نوفيل. تبقى محادثات الطلبات والمشاريع مفتوحة، ويمكنك متابعة المراسلة مع فريق الدعم.',
      'Your chat is temporarily suspended for sharing contact details outside Nuvel more than once. Your order and project chats stay open. You can still write to support.',
    );
  }
  return t(
    `تم تعليق محادثاتك حتى ${when} بسبب تكرار مشاركة معلومات اتصال خارج نوفيل. تبقى محادثات الطلبات والمشاريع مفتوحة، ويمكنك متابعة المراسلة مع فريق الدعم.`,
    `Your chat is suspended until ${when} for sharing contact details outside Nuvel more than once. Your order and project chats stay open. You can still write to support.`,
  );
}

export function chatSuspensionAppealLabel(): string {
  return t('هل تعتقد أن هذا خطأ؟ تواصل مع فريق الدعم', 'Think this is a mistake? Contact support');
}
