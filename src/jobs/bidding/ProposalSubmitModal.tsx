import { Text, View } from 'react-native';
import { minPaymentLabel } from '@/checkout/checkoutMethods';
import type { Job, Proposal } from '@/core/records/projects';
import { bidiIsolate, contentAlign, exampleOf, formatCount, isAr, t } from '@/core/words';
import { bidHintLine } from '@/listing/prices/priceTexts';
import { useJobBudgetHint } from '@/listing/prices/usualPrices';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { LongTextField } from '@/ui/LongTextField';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { WriteJob } from '../jobRead';
import { ProposalAttachmentsField } from './ProposalAttachmentsField';
import { ANSWER_MAX, bidHint, DURATION_MAX, LETTER_MAX } from './proposalRules';
import { useProposalForm } from './useProposalForm';

type ProposalSubmitModalProps = {
  job: Job;
  write: WriteJob;
  onClose: () => void;
  /** Without the proposal when the server's answer was lost, but the project has it. */
  onSubmitted: (proposal?: Proposal) => void;
};

/** A seller answers an open project. */
export function ProposalSubmitModal({
  job,
  write,
  onClose,
  onSubmitted,
}: ProposalSubmitModalProps) {
  const styles = useThemedStyles(makeStyles);
  const form = useProposalForm(job, write, onSubmitted);
  const { questions, samples, sending } = form;
  const editable = !sending;
  const usual = bidHintLine(useJobBudgetHint(job.category));
  return (
    <ActionSheet
      title={t('تقديم عرض سعر', 'Submit a proposal')}
      onClose={onClose}
      busy={sending}
      stopUploads={samples.uploading ? samples.stop : undefined}
      error={form.error}
      primary={{
        label: t('إرسال عرض السعر', 'Submit proposal'),
        disabled: samples.uploading,
        onPress: () => void form.submit(),
      }}
    >
      <View style={styles.project}>
        <Text style={[styles.title, { textAlign: contentAlign(job.title) }]} numberOfLines={2}>
          {job.title}
        </Text>
        {form.cap !== null && <Text style={styles.budget}>{buyersBudget(form.cap)}</Text>}
      </View>
      <Input
        label={t('سعرك (د.ع)', 'Your bid (IQD)')}
        required
        accessibilityLabel={t('سعرك بالدينار', 'Your bid in IQD')}
        accessibilityHint={minPaymentLabel(isAr)}
        placeholder={exampleOf(BID_EXAMPLE)}
        helperText={[bidHint(form.bid), usual].filter(Boolean).join('\n')}
        value={form.bid}
        onChangeText={(bid) => form.edit({ bid })}
        editable={editable}
        keyboardType="number-pad"
        forceLtr
      />
      {questions.map((question, at) => (
        <Question
          key={`${at} ${question}`}
          question={question}
          place={formatCount(at + 1)}
          answer={form.answers[question] ?? ''}
          onAnswer={(answer) => form.answer(question, answer)}
          editable={editable}
        />
      ))}
      <Input
        label={t('المدة المقدَّرة', 'Estimated duration')}
        optional
        placeholder={t('مثال: أسبوعان، شهر واحد', 'e.g. 2 weeks, 1 month')}
        value={form.duration}
        onChangeText={(duration) => form.edit({ duration })}
        maxLength={DURATION_MAX}
        editable={editable}
      />
      <LongTextField
        label={t('الرسالة التعريفية', 'Cover letter')}
        required
        placeholder={t(
          'عرّف بنفسك واشرح لماذا أنت الأنسب لهذا المشروع.',
          "Introduce yourself and explain why you're the right fit for this project.",
        )}
        value={form.letter}
        onChange={(letter) => form.edit({ letter })}
        max={LETTER_MAX}
        lines={6}
        editable={editable}
      />
      <ProposalAttachmentsField samples={samples} disabled={sending} />
      <Text style={styles.reminder}>
        {t(
          'أبقِ التواصل والدفع داخل نوفيل. مشاركة معلومات اتصال خارجية قد تؤدي إلى تقييد الحساب.',
          'Keep communication and payment on Nuvel. Sharing off-platform contact info may restrict your account.',
        )}
      </Text>
    </ActionSheet>
  );
}

const BID_EXAMPLE = 150_000;

function buyersBudget(cap: number): string {
  const amount = formatIqd(cap, isAr);
  return t(`ميزانية المشتري: ${amount}`, `Buyer's budget: ${amount}`);
}

type QuestionProps = {
  question: string;
  /** Counted from 1. */
  place: string;
  answer: string;
  onAnswer: (answer: string) => void;
  editable: boolean;
};

function Question({ question, place, answer, onAnswer, editable }: QuestionProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <Text style={[styles.question, { textAlign: contentAlign(question) }]}>
        {`${t('سؤال المشتري', "Buyer's question")} ${place}: ${bidiIsolate(question)}`}
      </Text>
      <Input
        accessibilityLabel={`${t('إجابة السؤال', 'Answer to question')} ${place}`}
        value={answer}
        onChangeText={onAnswer}
        maxLength={ANSWER_MAX}
        lines={3}
        editable={editable}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  project: {
    gap: spacing[1],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  title: text.item(c),
  budget: text.note(c),
  // The field below brings its own distance.
  question: { ...text.label(c), marginTop: spacing[3], marginBottom: -spacing[2] },
  reminder: {
    ...text.note(c),
    marginTop: spacing[2],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
});
