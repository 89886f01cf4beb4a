import { Text, View } from 'react-native';
import type { OrderSide } from '@/core/orders/orderStatus';
import { bidiIsolate, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, spacing } from '@/ui/tokens';
import { StarInput } from './StarInput';
import {
  orderReview,
  REVIEW_TEXT_MAX,
  type ReviewDetail,
  type SendReview,
  type SentReview,
  useContractReview,
  useReviewForm,
} from './useReviewForm';

type ReviewSheetProps = {
  /** The reviewer's. */
  side: OrderSide;
  revieweeName: string;
  /** Also after the review was sent, then behind `onSubmitted`. */
  onClose: () => void;
  onSubmitted?: (review: SentReview) => void;
};

type LeaveReviewModalProps = ReviewSheetProps &
  ({ orderId: string; contractId?: undefined } | { contractId: string });

/** One party of a finished order or contract judges the other. */
export function LeaveReviewModal(props: LeaveReviewModalProps) {
  return props.contractId === undefined ? (
    <OrderReview {...props} />
  ) : (
    <ContractReview {...props} />
  );
}

function OrderReview({ orderId, ...sheet }: ReviewSheetProps & { orderId: string }) {
  return <ReviewSheet {...sheet} about={orderId} sendReview={orderReview(orderId)} />;
}

function ContractReview({ contractId, ...sheet }: ReviewSheetProps & { contractId: string }) {
  return <ReviewSheet {...sheet} about={contractId} sendReview={useContractReview(contractId)} />;
}

const DETAILS: { key: ReviewDetail; label: string }[] = [
  { key: 'communication', label: t('التواصل', 'Communication') },
  { key: 'quality', label: t('الجودة', 'Quality') },
  { key: 'professionalism', label: t('الاحترافية', 'Professionalism') },
  { key: 'timeliness', label: t('الالتزام بالوقت', 'Timeliness') },
];

type SheetProps = ReviewSheetProps & { about: string; sendReview: SendReview };

function ReviewSheet({ side, revieweeName, onClose, onSubmitted, about, sendReview }: SheetProps) {
  const styles = useThemedStyles(makeStyles);
  const review = useReviewForm(about, sendReview, (sent) => {
    onSubmitted?.(sent);
    onClose();
  });
  const { form, change, busy } = review;
  const overall = t('التقييم العام', 'Overall rating');
  return (
    <ActionSheet
      title={
        side === 'buying' ? t('قيّم البائع', 'Rate the seller') : t('قيّم المشتري', 'Rate the buyer')
      }
      intro={t(
        `تقييمك لـ ${bidiIsolate(revieweeName)} يساعد بقيّة المستخدمين.`,
        `Your review of ${revieweeName} helps other users.`,
      )}
      onClose={onClose}
      busy={busy}
      error={review.error}
      primary={{
        label: t('إرسال التقييم', 'Submit review'),
        disabled: form.rating === 0,
        onPress: () => void review.send(),
      }}
    >
      <View style={styles.overall}>
        <Text style={styles.label}>
          {overall}
          <Text style={styles.required}> *</Text>
        </Text>
        <StarInput
          label={overall}
          size="large"
          value={form.rating}
          onChange={(rating) => change({ rating })}
          disabled={busy}
        />
      </View>
      <LongTextField
        label={t('تعليقك', 'Your comment')}
        optional
        placeholder={t('صف تجربتك…', 'Describe your experience…')}
        value={form.comment}
        onChange={(comment) => {
          change({ comment });
          review.clearError();
        }}
        max={REVIEW_TEXT_MAX}
        editable={!busy}
      />
      <View>
        <Text style={styles.label}>
          {t('تقييم تفصيلي (اختياري)', 'Detailed ratings (optional)')}
        </Text>
        {DETAILS.map(({ key, label }) => (
          <View key={key} style={styles.detail} collapsable={false}>
            <Text style={styles.detailName}>{label}</Text>
            <StarInput
              label={label}
              value={form[key]}
              onChange={(stars) => change({ [key]: stars })}
              disabled={busy}
            />
          </View>
        ))}
      </View>
      <PrivateNote review={review} />
      <Text style={styles.notice}>
        {t(
          'لن يرى الطرف الآخر تقييمك، ولن يظهر على صفحة الخدمة، حتى يقيّمك بدوره أو تمرّ ٧ أيام. بعد نشره يصبح نهائيّاً.',
          'Your review stays hidden from the other party and from the service page until they review you back or 7 days pass. Once published it is final.',
        )}
      </Text>
    </ActionSheet>
  );
}

function PrivateNote({ review }: { review: ReturnType<typeof useReviewForm> }) {
  const styles = useThemedStyles(makeStyles);
  const { form, change, busy } = review;
  const words = t('ملاحظات خاصّة للإدارة', 'Private feedback to admins');
  return (
    <View style={styles.privateNote}>
      <TextLink
        role="button"
        accessibilityLabel={words}
        aria-expanded={form.privateOpen}
        onPress={() => change({ privateOpen: !form.privateOpen })}
      >
        {form.privateOpen ? '− ' : '+ '}
        {words}
      </TextLink>
      {form.privateOpen && (
        <View style={styles.privateField}>
          <Text style={styles.hint}>
            {t(
              'لن تظهر هذه الملاحظة للطرف الآخر أو للعموم. للإدارة فقط.',
              'This is not shown to the other party or the public. Admins only.',
            )}
          </Text>
          <LongTextField
            accessibilityLabel={words}
            placeholder={t(
              'مثال: تأخّر التسليم دون اعتذار…',
              'Example: delivered late without an apology…',
            )}
            value={form.privateNote}
            onChange={(privateNote) => change({ privateNote })}
            max={REVIEW_TEXT_MAX}
            lines={3}
            editable={!busy}
          />
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  overall: { alignItems: 'center', gap: spacing[1], marginTop: spacing[2] },
  label: text.label(c),
  required: { color: c.danger[600] },
  detail: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    // The stars stand below each other, also where a name leaves them no room beside it.
    justifyContent: 'flex-end',
  },
  detailName: { ...text.body(c), marginEnd: 'auto' },
  privateNote: { alignItems: 'flex-start' },
  privateField: { alignSelf: 'stretch' },
  hint: text.note(c),
  notice: {
    ...text.note(c),
    ...insetBox(c),
  },
});
