import { Text, View } from 'react-native';
import { say, t } from '@/core/words';
import { DELIVERABLE_FORMATS } from '@/discover/service/deliverables';
import { TickChips } from '@/ui/ChoiceChips';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { FormSection } from '../FormSection';
import type { ChangeServiceForm } from '../listingForm';
import type { DeliverablesDraft } from './deliverablesDraft';
import { formatsFor, MAX_QUANTITY_NOTE_CHARS, toggleFormat } from './deliverablesRules';

type DeliverablesEditorProps = {
  value: DeliverablesDraft;
  change: ChangeServiceForm;
  categorySlug: string | null | undefined;
  /** Asks a listing that already sells to say more. */
  prompt?: boolean;
  testIDPrefix: string;
};

/** What the buyer holds in the end: formats, source files, how many. */
export function DeliverablesEditor({
  value,
  change,
  categorySlug,
  prompt = false,
  testIDPrefix,
}: DeliverablesEditorProps) {
  const styles = useThemedStyles(makeStyles);
  const update = (news: (now: DeliverablesDraft) => Partial<DeliverablesDraft>) =>
    change(({ deliverables }) => ({ deliverables: { ...deliverables, ...news(deliverables) } }));
  const offered = formatsFor(categorySlug);
  const sourceFiles = t('الملفات المصدرية مشمولة', 'Source files included');
  const formatsLabel = t('صيغ الملفات', 'File formats');
  return (
    <FormSection
      testID={`${testIDPrefix}-deliverables`}
      title={t('ما ستستلمه', 'What you receive')}
      hint={t(
        'لا ترفع الملف هنا. بعد أن يدفع المشتري يظهر طلبه عندك، وترفع الملف في «تسليم الطلب» داخل الطلب.',
        "Don't upload the file here. After the buyer pays, their order appears for you, and you upload the file in the order's delivery.",
      )}
    >
      {prompt && (
        <View style={styles.prompt} testID={`${testIDPrefix}-deliverables-prompt`}>
          <Text style={styles.promptText}>
            {t(
              'أضف ما سيستلمه المشتري. يطلب المشترون أكثر عندما يعرفون ما سيحصلون عليه',
              'Add what the buyer receives. Buyers order more when they know what they will get',
            )}
          </Text>
        </View>
      )}
      {offered.length > 0 ? (
        <TickChips
          label={formatsLabel}
          choices={offered.map((key) => ({
            value: key,
            label: say(DELIVERABLE_FORMATS[key]!),
            testID: `${testIDPrefix}-format-${key}`,
          }))}
          ticked={value.formats}
          onToggle={(key) => update(({ formats }) => ({ formats: toggleFormat(formats, key) }))}
        />
      ) : (
        <Input
          label={formatsLabel}
          value={value.formatsText}
          onChangeText={(formatsText) => update(() => ({ formatsText }))}
          maxLength={FORMATS_TEXT_MAX}
          placeholder={t('مثال: PDF، صور، ملف صوتي', 'e.g. PDF, images, audio file')}
          helperText={t('افصل بين الصيغ بفاصلة.', 'Separate formats with commas.')}
          testID={`${testIDPrefix}-formats-text`}
        />
      )}
      <TickChips
        label={sourceFiles}
        choices={[
          {
            value: 'yes',
            label: t('نعم', 'Yes'),
            hint: sourceFiles,
            testID: `${testIDPrefix}-source-yes`,
          },
          {
            value: 'no',
            label: t('لا', 'No'),
            hint: sourceFiles,
            testID: `${testIDPrefix}-source-no`,
          },
        ]}
        ticked={value.sourceFiles === null ? [] : [value.sourceFiles ? 'yes' : 'no']}
        onToggle={(answer) =>
          update(({ sourceFiles }) => {
            const isYes = answer === 'yes';
            return { sourceFiles: sourceFiles === isYes ? null : isYes };
          })
        }
      />
      <Input
        label={t('الكمية (اختياري)', 'Quantity (optional)')}
        value={value.quantityNote}
        onChangeText={(quantityNote) => update(() => ({ quantityNote }))}
        maxLength={MAX_QUANTITY_NOTE_CHARS}
        placeholder={t('مثال: ٣ مقترحات للشعار', 'e.g. 3 logo concepts')}
        testID={`${testIDPrefix}-quantity-note`}
      />
    </FormSection>
  );
}

/** Room for as many formats as count, at their longest. */
const FORMATS_TEXT_MAX = 260;

const makeStyles = (c: Palette) => ({
  prompt: {
    marginTop: spacing[3],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.brand[50],
  },
  promptText: { ...text.body(c), color: c.brand[700] },
});
