import { Text, View } from 'react-native';
import { asciiDigitsOnly, exampleOf, ltrIsolate, t, toAsciiDigits } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { FormSection } from '@/listing/FormSection';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { FieldError } from '@/ui/FieldError';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import type { FieldJump } from '@/ui/useFieldJump';
import { growingFrom } from '@/ui/wrappingRow';
import { DELIVERABLE_UNIT_MAX, type ProjectDetailsForm, PURPOSE_MAX } from '../projectDetails';
import type { ProjectField, ProjectProblems } from './projectFormRules';

/** Characters that the number fields take. */
const QUANTITY_DIGITS = 5;
const DAYS_DIGITS = 3;
const DATE_LENGTH = 10;
const DATE_EXAMPLE = `${new Date().getFullYear() + 1}-03-21`;

type ProjectDetailsFieldsProps = {
  value: ProjectDetailsForm;
  /** Gets only what changed. */
  onChange: (change: Partial<ProjectDetailsForm>) => void;
  problems: ProjectProblems;
  track: FieldJump<ProjectField>['track'];
  disabled: boolean;
};

/** What the buyer will receive, when, and what for. */
export function ProjectDetailsFields({
  value,
  onChange,
  problems,
  track,
  disabled,
}: ProjectDetailsFieldsProps) {
  const styles = useThemedStyles(makeStyles);
  const number = { width: NUMBER_WIDTH * fontScale() };
  return (
    <FormSection
      title={t('ماذا ستستلم ومتى', "What you'll receive, and when")}
      hint={t(
        'ماذا تريد أن تستلم؟ العدد والنوع',
        'What do you want to receive? How many, and what',
      )}
    >
      <View style={styles.row} ref={track('deliverable_quantity')}>
        <View style={number}>
          <Input
            label={t('العدد', 'How many')}
            placeholder={exampleOf(3)}
            errorText={problems.deliverable_quantity ?? undefined}
            errorApart
            keyboardType="number-pad"
            forceLtr
            editable={!disabled}
            value={value.deliverable_quantity}
            onChangeText={(typed) =>
              onChange({ deliverable_quantity: asciiDigitsOnly(typed).slice(0, QUANTITY_DIGITS) })
            }
          />
        </View>
        <View style={growingFrom(UNIT_WIDTH)} ref={track('deliverable_unit')}>
          <Input
            label={t('النوع', 'What')}
            placeholder={t('مثال: شعارات', 'e.g. logos')}
            errorText={problems.deliverable_unit ?? undefined}
            errorApart
            maxLength={DELIVERABLE_UNIT_MAX}
            editable={!disabled}
            value={value.deliverable_unit}
            onChangeText={(deliverable_unit) => onChange({ deliverable_unit })}
          />
        </View>
      </View>
      <FieldError message={problems.deliverable_quantity} />
      <FieldError message={problems.deliverable_unit} />
      <Text style={styles.hint}>
        {t(
          'مثال: «٣ شعارات» أو «٥ صفحات» أو «١ فيديو».',
          'For example "3 logos", "5 pages" or "1 video".',
        )}
      </Text>
      <ChoiceChips
        label={t('متى تحتاجه؟', 'When do you need it?')}
        choices={[
          { value: 'days', label: t('خلال عدد أيام', 'Within a number of days') },
          { value: 'date', label: t('في تاريخ محدد', 'By a date') },
        ]}
        selected={value.delivery_mode}
        onSelect={(delivery_mode) => onChange({ delivery_mode })}
        disabled={disabled}
      />
      {value.delivery_mode === 'days' ? (
        <View ref={track('delivery_days')}>
          <View style={styles.days}>
            <Text style={styles.beside}>{t('خلال', 'Within')}</Text>
            <View style={number}>
              <Input
                accessibilityLabel={t('عدد الأيام', 'Number of days')}
                placeholder={exampleOf(7)}
                errorText={problems.delivery_days ?? undefined}
                errorApart
                keyboardType="number-pad"
                forceLtr
                editable={!disabled}
                value={value.delivery_days}
                onChangeText={(typed) =>
                  onChange({ delivery_days: asciiDigitsOnly(typed).slice(0, DAYS_DIGITS) })
                }
              />
            </View>
            <Text style={styles.beside}>{t('أيام', 'days')}</Text>
          </View>
          <FieldError message={problems.delivery_days} />
        </View>
      ) : (
        <View ref={track('deadline')}>
          <Input
            accessibilityLabel={t('موعد التسليم', 'Deadline')}
            placeholder={t(`مثال: ${ltrIsolate(DATE_EXAMPLE)}`, `e.g. ${DATE_EXAMPLE}`)}
            keyboardType="numeric"
            forceLtr
            editable={!disabled}
            value={value.deadline}
            onChangeText={(typed) =>
              onChange({
                deadline: toAsciiDigits(typed)
                  .replace(/[^0-9-]/g, '')
                  // Among some phones' keys for numbers there is no dash.
                  .replace(/^(\d{4})-?(\d\d)-?(\d\d)$/, '$1-$2-$3')
                  .slice(0, DATE_LENGTH),
              })
            }
            helperText={t(
              'اكتب التاريخ بالشكل: السنة-الشهر-اليوم.',
              'Write the date as year-month-day.',
            )}
            errorText={problems.deadline ?? undefined}
          />
        </View>
      )}
      <View ref={track('purpose')}>
        <Input
          label={t('لأي غرض؟', 'What is it for?')}
          placeholder={t(
            'مثال: لافتة مطعمي الجديد وصفحته على إنستغرام',
            'e.g. the sign and Instagram page of my new restaurant',
          )}
          lines={2}
          maxLength={PURPOSE_MAX}
          editable={!disabled}
          value={value.purpose}
          onChangeText={(typed) => onChange({ purpose: typed })}
          errorText={problems.purpose ?? undefined}
        />
      </View>
    </FormSection>
  );
}

/** For five digits of the usual size. */
const NUMBER_WIDTH = 92;
/** With less room it stands below the number. */
const UNIT_WIDTH = 140;

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[2] },
  hint: { ...text.note(c), marginTop: spacing[2] },
  days: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[3] },
  // Level with the field, which has room above it.
  beside: { ...text.body(c), marginTop: spacing[4] },
});
