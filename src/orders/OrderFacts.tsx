import { Text, View } from 'react-native';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { useNowAround } from '@/core/useNow';
import { contentAlign, isAr, t } from '@/core/words';
import { RequirementFileList } from '@/files/RequirementFileList';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { FactRow, OrderSection } from './OrderSection';
import { orderMoment, reviewPublishLine } from './orderTexts';

export function AddonsSection({ addons }: { addons: ServiceOrder['addons'] | undefined }) {
  if (!addons?.length) return null;
  return (
    <OrderSection title={t('الإضافات المشمولة', 'Included add-ons')}>
      {addons.map(({ id, title_ar, title_en, price_iqd }) => (
        <FactRow key={id} label={t(title_ar, title_en)} value={formatIqd(price_iqd, isAr)} />
      ))}
    </OrderSection>
  );
}

const ANSWERS_TITLE = {
  buying: t('إجاباتك على أسئلة البائع', "Your answers to the seller's questions"),
  selling: t('إجابات المشتري على أسئلتك', "The buyer's answers to your questions"),
  staff: t('إجابات المشتري على أسئلة البائع', "The buyer's answers to the seller's questions"),
};

/** What the buyer told the seller before the work began. */
export function AnswersSection({ order, side }: { order: ServiceOrder; side: OrderSide | null }) {
  const styles = useThemedStyles(makeStyles);
  const { requirements, requirement_answers: answers } = order;
  return (
    <>
      {requirements ? (
        <OrderSection title={t('المتطلّبات', 'Requirements')}>
          <SelectableText style={[styles.answer, { textAlign: contentAlign(requirements) }]}>
            {requirements}
          </SelectableText>
        </OrderSection>
      ) : null}
      {answers?.length ? (
        <OrderSection title={ANSWERS_TITLE[side ?? 'staff']}>
          {answers.map(({ question, answer, files }, position) => (
            <View key={question + position} style={position > 0 && styles.nextEntry}>
              <Text style={[styles.question, { textAlign: contentAlign(question) }]}>
                {question}
              </Text>
              {answer ? (
                <SelectableText style={[styles.answer, { textAlign: contentAlign(answer) }]}>
                  {answer}
                </SelectableText>
              ) : null}
              <RequirementFileList files={files} />
            </View>
          ))}
        </OrderSection>
      ) : null}
    </>
  );
}

export function DatesSection({ order, unpaid }: { order: ServiceOrder; unpaid: boolean }) {
  const { due_date: due, delivered_at: delivered, status } = order;
  const showsDue = due && !unpaid && status !== 'cancelled';
  if (!showsDue && !delivered) return null;
  return (
    <OrderSection title={t('التواريخ', 'Dates')}>
      {showsDue && <FactRow label={t('موعد التسليم', 'Due date')} value={orderMoment(due, true)} />}
      {delivered && (
        <FactRow label={t('تم التسليم', 'Delivered')} value={orderMoment(delivered, true)} />
      )}
    </OrderSection>
  );
}

export function ReviewLine({ order }: { order: ServiceOrder }) {
  const styles = useThemedStyles(makeStyles);
  const { status, has_reviewed, my_review_visible_at: visibleAt, my_review_rating } = order;
  const now = useNowAround(visibleAt);
  if (status !== 'completed' || !has_reviewed || !visibleAt) return null;
  return <Text style={styles.review}>{reviewPublishLine(visibleAt, my_review_rating, now)}</Text>;
}

const makeStyles = (c: Palette) => ({
  nextEntry: { marginTop: spacing[2] },
  question: text.label(c),
  answer: text.body(c),
  review: text.body(c),
});
