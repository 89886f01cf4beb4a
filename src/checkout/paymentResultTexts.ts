import { isAr, t } from '@/core/words';
import type { PaymentVerdict } from './paymentConfirmation';
import type { hireCheckoutView, OutcomeKind, SubjectTarget } from './paymentResultRules';
import { notChargedLine } from './walletCheckTexts';

export type ResultWords = { tone: 'success' | 'warning' | 'danger'; title: string; body: string };

export type ResultFacts = {
  verdict: PaymentVerdict;
  hire: ReturnType<typeof hireCheckoutView>;
  /** Null: a service order. */
  outcomeKind: OutcomeKind | null;
  /** Paid by card, on the acquirer's page. */
  card: boolean;
  awaitsAnswers: boolean;
  /** Until when the order waits, when that is not the usual hour. */
  payBy: string | null;
};

export function paymentResultWords(facts: ResultFacts): ResultWords {
  if (facts.hire === 'not_hired') {
    return failed(
      t(
        'لم يكتمل الدفع، ولم يتم توظيف البائع بعد. يمكنك المحاولة مجدداً من صفحة العروض.',
        "The payment didn't go through, so the seller hasn't been hired yet. You can try again from the proposals page.",
      ),
    );
  }
  switch (facts.verdict) {
    case 'verifying':
      return {
        tone: 'warning',
        title: t('جارٍ تأكيد الدفع…', 'Verifying payment…'),
        body: t('لحظات من فضلك بينما نؤكّد دفعتك.', 'One moment while we confirm your payment.'),
      };
    case 'success':
      return { tone: 'success', ...confirmed(facts) };
    case 'refunded':
      return {
        tone: 'warning',
        title: t('بدأ استرداد المبلغ', 'Refund started'),
        body: facts.card
          ? t(
              'خُصم المبلغ من بطاقتك وبدأ استرداده إلى البطاقة نفسها. قد يستغرق ظهوره لدى بنكك حتى ١٤ يوم عمل.',
              'Your card was charged, and a refund to the same card has started. Your bank may take up to 14 business days to show it.',
            )
          : t(
              'تم خصم المبلغ من محفظتك وبدأ استرداده. راجع سجل المدفوعات لمتابعته.',
              'You were charged, and a refund has started. See payment history to follow it.',
            ),
      };
    case 'unpaid':
      return failed(
        facts.payBy
          ? notChargedLine(facts.payBy, isAr)
          : t(
              'لم يُخصم أي مبلغ. يبقى طلبك محجوزاً لمدة ساعة. أكمل الدفع الآن.',
              'Nothing was charged. Your order is held for one hour. Finish paying now.',
            ),
      );
    case 'fail':
      if (facts.outcomeKind) {
        return failed(
          t(
            'لم يُؤكَّد أي خصم لهذه الدفعة. تحقّق من سجل المدفوعات ثم أعد المحاولة.',
            'No charge was confirmed for this payment. Check payment history, then try again.',
          ),
        );
      }
      return {
        tone: 'danger',
        title: t('تم إلغاء الطلب', 'Order cancelled'),
        body: t(
          'لم يكتمل الدفع فأُلغي هذا الطلب. تحقّق من سجل المدفوعات لمعرفة حالة الخصم أو الاسترداد.',
          "The payment didn't go through, so this order was cancelled. Check payment history for any charge or refund.",
        ),
      };
    case 'pending_confirmation':
      return {
        tone: 'warning',
        title: t('تعذّر تأكيد الدفع', 'Could not confirm payment'),
        body:
          facts.card && !facts.outcomeKind
            ? t(
                'لم يؤكّد البنك الدفع بالبطاقة بعد. سنحدّث طلبك فور وصول التأكيد. لا تدفع مرة أخرى.',
                "Your bank hasn't confirmed the card payment yet. We'll update your order as soon as it does. Don't pay again.",
              )
            : facts.outcomeKind
              ? t(
                  'لم نتلقَّ التأكيد بعد. إن كنت قد دفعت فلا تدفع مرة أخرى، سيظهر دفعك فور وصوله.',
                  "We haven't received the confirmation yet. If you paid, don't pay again. Your payment shows as soon as it arrives.",
                )
              : t(
                  'لم نتلقَّ التأكيد بعد. إن كنت قد دفعت فلا تدفع مرة أخرى، سنحدّث طلبك فور وصوله.',
                  "We haven't received the confirmation yet. If you paid, don't pay again. Your order updates as soon as it arrives.",
                ),
      };
  }
}

const failed = (body: string): ResultWords => ({
  tone: 'danger',
  title: t('لم يكتمل الدفع', "Payment didn't go through"),
  body,
});

function confirmed({ hire, outcomeKind, awaitsAnswers }: ResultFacts) {
  if (!outcomeKind) {
    return {
      title: t('تم تأكيد الطلب', 'Order confirmed'),
      body: awaitsAnswers
        ? t(
            'تم الدفع. الخطوة التالية: أجب عن أسئلة البائع.',
            "Payment received. Next step: answer the seller's questions.",
          )
        : t('تم الدفع. البائع يبدأ العمل الآن.', 'Payment received. The seller starts work now.'),
    };
  }
  const bodies: Record<OutcomeKind | 'hired', string> = {
    hired: t(
      'تم الدفع وتوظيف البائع. يبقى المبلغ محفوظاً لدى نوفيل حتى تستلم العمل.',
      'Payment received and the seller is hired. Nuvel holds the money until you receive the work.',
    ),
    escrow: t(
      'تم تمويل المرحلة وحُجز المبلغ في الضمان. يمكن للبائع البدء بالعمل.',
      'The milestone is funded and the money is held in escrow. The seller can start work.',
    ),
    tip: t('وصلت إكراميتك إلى البائع. شكراً لك!', 'Your tip reached the seller. Thank you!'),
    promotion: t('تم تأكيد دفعتك.', 'Your payment is confirmed.'),
  };
  return {
    title: t('تم تأكيد الدفع', 'Payment confirmed'),
    body: bodies[hire === 'hired' ? hire : outcomeKind],
  };
}

/** The button that leads to what was paid for. */
export function subjectLabel({ kind }: SubjectTarget): string {
  switch (kind) {
    case 'contract_detail':
      return t('عرض العقد', 'View contract');
    case 'contracts':
      return t('عرض عقودي', 'View my contracts');
    case 'order_detail':
    case 'orders':
      return t('عرض طلباتي', 'View my orders');
    case 'earnings':
      return t('عرض سجل المدفوعات', 'View payment history');
  }
}
