import { Text, View } from 'react-native';
import { openWebDashboard } from '@/core/openUrl';
import type { RequirementQuestion } from '@/core/records/services';
import { t } from '@/core/words';
import { documentPickerAvailable } from '@/device/documents';
import { ComposerAttachments } from '@/files/ComposerAttachments';
import { RequirementFileList } from '@/files/RequirementFileList';
import { Button } from '@/ui/Button';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { MAX_ANSWER_FILES, MAX_ANSWER_LENGTH } from './requirementRules';
import type { RequirementsForm } from './useRequirementsForm';

type FieldProps = {
  orderId: string;
  question: RequirementQuestion;
  /** From 0. */
  position: number;
  form: RequirementsForm;
};

/** One of the seller's questions, with what answers it: a text, a choice or files. */
export function RequirementField(props: FieldProps) {
  const styles = useThemedStyles(makeStyles);
  const { question, position } = props;
  const isChoice = question.type === 'multiple_choice' && question.options?.length > 0;
  return (
    <View style={styles.block}>
      <Text style={styles.question}>
        {`${position + 1}. ${question.question}`}
        {question.required && <Text style={styles.required}> *</Text>}
      </Text>
      {question.type === 'file' && <AnswerFiles {...props} />}
      {isChoice ? <AnswerChoice {...props} /> : <AnswerText {...props} />}
    </View>
  );
}

function AnswerText({ question, position, form }: FieldProps) {
  return (
    <View style={belowQuestion}>
      <Input
        accessibilityLabel={question.question}
        placeholder={
          question.type === 'file'
            ? t('ملاحظة عن الملف (اختياري)…', 'A note about the file (optional)…')
            : t('اكتب إجابتك…', 'Type your answer…')
        }
        value={form.answers[position]}
        onChangeText={(answer) => form.write(position, answer)}
        maxLength={MAX_ANSWER_LENGTH}
        editable={!form.locked}
        lines={3}
      />
    </View>
  );
}

function AnswerChoice({ question, position, form }: FieldProps) {
  const chosen = form.answers[position];
  const choose = (option: string) => {
    if (option !== chosen) form.write(position, option);
    else if (!question.required) form.write(position, '');
  };
  return (
    <ChoiceGroup label={question.question} labelHidden>
      {question.options.map((option) => (
        <ChoiceRow
          key={option}
          label={option}
          chosen={option === chosen}
          disabled={form.sending}
          onPress={() => choose(option)}
        />
      ))}
    </ChoiceGroup>
  );
}

function AnswerFiles({ orderId, position, form }: FieldProps) {
  const styles = useThemedStyles(makeStyles);
  const files = form.files[position] ?? [];
  const isFull = files.length >= MAX_ANSWER_FILES;
  const hasDocuments = documentPickerAvailable();
  return (
    <>
      <RequirementFileList
        files={files}
        onRemove={(url) => form.removeFile(position, url)}
        disabled={form.locked}
      />
      <ComposerAttachments
        uploads={form.uploadsOf(position)}
        onCancel={form.cancelUpload}
        onRetry={form.retryUpload}
      />
      <View style={styles.ways}>
        <Button
          label={t('إرفاق صورة', 'Attach photo')}
          icon="image"
          variant="secondary"
          size="sm"
          fullWidth={false}
          disabled={form.locked || isFull}
          onPress={() => form.attach({ question: position, kind: 'photo' })}
          testID={`requirements-attach-photo-${position}`}
        />
        {hasDocuments ? (
          <Button
            label={t('إرفاق ملف', 'Attach file')}
            icon="attach"
            variant="secondary"
            size="sm"
            fullWidth={false}
            disabled={form.locked || isFull}
            onPress={() => form.attach({ question: position, kind: 'file' })}
            testID={`requirements-attach-file-${position}`}
          />
        ) : (
          <TextLink
            disabled={form.locked}
            onPress={() => void openWebDashboard(websitePage(orderId))}
            testID={`requirements-open-web-${position}`}
          >
            {t('ملف PDF أو Word عبر الموقع', 'PDF or Word on the website')}
          </TextLink>
        )}
      </View>
      <Text style={styles.hint}>
        {hasDocuments
          ? t(
              'صورة أو PDF أو Word أو Excel أو ZIP، حتى ١٠ ميغابايت للملف. يمكنك إضافة ملاحظة أدناه (اختياري).',
              'A photo, PDF, Word, Excel or ZIP file, up to 10 MB each. You can add a note below (optional).',
            )
          : t(
              'الملفات (PDF/Word) من الموقع فقط. أرسل صورة هنا أو أضف ملاحظة.',
              'Files (PDF/Word) from the website only. Send a photo here or add a note.',
            )}
      </Text>
    </>
  );
}

const websitePage = (orderId: string) =>
  `/dashboard/services/orders?tab=buying&order=${encodeURIComponent(orderId)}&requirements=1`;

/** The field brings the room for a label along, which stands above already. */
const belowQuestion = { marginTop: -spacing[4] };

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2], marginBottom: spacing[3] },
  question: text.label(c),
  required: { color: c.danger[700] },
  ways: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing[2] },
  hint: text.note(c),
});
