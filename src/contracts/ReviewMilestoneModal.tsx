import { useState } from 'react';
import { Text, View } from 'react-native';
import type { Contract, Milestone } from '@/core/records/projects';
import { contentAlign, isAr, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, spacing } from '@/ui/tokens';
import { DeliverableLinks } from './DeliverableLinks';
import { revisionsLeftText, whyNoRevision } from './milestoneTexts';
import { MAX_REVIEW_FEEDBACK_CHARS, useMilestoneReview } from './useMilestoneReview';

type ReviewMilestoneModalProps = {
  contract: Contract;
  milestone: Milestone;
  visible: boolean;
  onClose: () => void;
  onDone: () => void;
};

/** The buyer judges what was handed in: the money goes out, or the work goes back. */
export function ReviewMilestoneModal({
  contract,
  milestone,
  onDone,
  ...sheet
}: ReviewMilestoneModalProps) {
  const styles = useThemedStyles(makeStyles);
  const review = useMilestoneReview(contract, milestone, onDone);
  const [approving, setApproving] = useState(true);
  const { status, revisions_left: left } = milestone;
  const whyNot = whyNoRevision(milestone);
  return (
    <ActionSheet
      {...sheet}
      title={t('مراجعة التسليم', 'Review the work')}
      busy={review.busy}
      error={review.error}
      // It never goes: the button that releases the money would take its place.
      secondary={{
        label: t('طلب تعديل', 'Request revision'),
        disabled: whyNot !== null,
        hint: whyNot ?? undefined,
        loading: review.busy && !approving,
        onPress: () => {
          setApproving(false);
          void review.requestRevision();
        },
      }}
      primary={{
        label: t('موافقة وتحرير المبلغ', 'Approve & release'),
        disabled: status !== 'submitted',
        loading: review.busy && approving,
        onPress: () => {
          setApproving(true);
          void review.approve();
        },
      }}
    >
      <HandedIn milestone={milestone} />
      {(whyNot || typeof left === 'number') && (
        <Text style={styles.note}>{whyNot ?? revisionsLeftText(left!)}</Text>
      )}
      {(!whyNot || review.feedback) && (
        <Input
          label={t(
            'ملاحظات (مطلوبة عند طلب التعديل)',
            'Feedback (required for a revision request)',
          )}
          placeholder={t('ما الذي يجب تغييره؟', 'What needs to change?')}
          value={review.feedback}
          onChangeText={review.write}
          maxLength={MAX_REVIEW_FEEDBACK_CHARS}
          lines={4}
          editable={!review.busy}
        />
      )}
    </ActionSheet>
  );
}

function HandedIn({ milestone }: { milestone: Milestone }) {
  const styles = useThemedStyles(makeStyles);
  const { title, amount, submission_note: note, deliverables } = milestone;
  return (
    <View style={styles.work}>
      <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
        {title}
      </Text>
      <Text style={styles.amount}>{formatIqd(amount, isAr)}</Text>
      <SelectableText style={[styles.words, note ? { textAlign: contentAlign(note) } : null]}>
        {note || t('لم يُرفق البائع ملاحظة.', 'The seller left no note.')}
      </SelectableText>
      <DeliverableLinks deliverables={deliverables} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  work: {
    ...insetBox(c),
    gap: spacing[1],
  },
  title: text.item(c),
  amount: text.heading(c),
  words: text.body(c),
  note: text.note(c),
});
