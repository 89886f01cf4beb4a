import { Text, View } from 'react-native';
import { contentAlign, formatCount, isAr, t, typedAlign } from '@/core/words';
import { growingField } from '@/device/growingField';
import { FormSection } from '@/listing/FormSection';
import { Input } from '@/ui/Input';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import {
  canAddQuestion,
  SCREENING_QUESTION_MAX,
  screeningExamples,
  withQuestion,
} from './screeningQuestions';

type ScreeningQuestionsFieldProps = {
  value: readonly string[];
  onChange: (questions: string[]) => void;
  /** The English name of the chosen category; its examples are offered. */
  category: string;
  disabled?: boolean;
};

/** Questions that every proposal has to answer. */
export function ScreeningQuestionsField({
  value,
  onChange,
  category,
  disabled = false,
}: ScreeningQuestionsFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const rows = value.length > 0 ? value : [''];
  const offered = screeningExamples(category, isAr).filter((example) => !rows.includes(example));
  return (
    <FormSection
      title={t('أسئلة للبائعين (اختياري)', 'Questions for bidders (optional)')}
      hint={t('سؤالان كحد أقصى، يُجيب عنهما كل عرض سعر.', 'Up to two. Every proposal answers them.')}
    >
      {rows.map((question, row) => (
        <Input
          key={row}
          accessibilityLabel={`${t('السؤال', 'Question')} ${formatCount(row + 1)}`}
          placeholder={t(
            'مثال: هل العمل مباشر أم على ملفات مسجّلة؟',
            'e.g. Live, or on recorded files?',
          )}
          value={question}
          onChangeText={(typed) =>
            onChange(rows.map((held, place) => (place === row ? typed : held)))
          }
          lines={1}
          maxLength={SCREENING_QUESTION_MAX}
          editable={!disabled}
          style={[growingField, { textAlign: typedAlign(question) }]}
        />
      ))}
      <View style={styles.offers}>
        {canAddQuestion(rows) && (
          <TextLink role="button" onPress={() => onChange([...rows, ''])}>
            {t('+ سؤال آخر', '+ Another question')}
          </TextLink>
        )}
        {offered.map((example) => {
          const filled = withQuestion(rows, example);
          const inactive = disabled || filled === null;
          return (
            <PressSurface
              key={example}
              aria-disabled={inactive}
              disabled={inactive}
              onPress={() => filled && onChange(filled)}
              style={[styles.example, inactive && styles.inactive]}
            >
              <Text style={[styles.exampleText, { textAlign: contentAlign(example) }]}>
                {example}
              </Text>
            </PressSurface>
          );
        })}
      </View>
    </FormSection>
  );
}

const makeStyles = (c: Palette) => ({
  offers: { alignItems: 'flex-start', gap: spacing[2], marginTop: spacing[3] },
  example: {
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderRadius: radii['2xl'],
    backgroundColor: c.neutral[100],
  },
  inactive: { opacity: 0.5 },
  exampleText: text.note(c),
});
