import { memo, useEffect } from 'react';
import { Text, View } from 'react-native';
import type { Subcategory } from '@/core/records/services';
import { countOfLimit, formatCount, t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text as textRoles } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { FormSection } from '../FormSection';
import type { ChangeServiceForm, QuestionDraft } from '../listingForm';
import { AddLink, RemoveLink } from '../rowLinks';
import { SentenceField } from '../SentenceField';
import { type RowFocus, useRowFocus } from '../useRowFocus';
import {
  appendTemplateTexts,
  MAX_REQUIREMENT_QUESTION_CHARS,
  MAX_REQUIREMENT_QUESTIONS,
  type RejectedQuestion,
  templateAddsSomething,
} from './questionRules';
import { requirementTemplate } from './questionTemplates';

type QuestionsEditorProps = {
  questions: readonly QuestionDraft[];
  change: ChangeServiceForm;
  categorySlug?: string;
  subcategory?: Subcategory | null;
  error?: RejectedQuestion | null;
};

export function QuestionsEditor({
  questions,
  change,
  categorySlug,
  subcategory,
  error,
}: QuestionsEditorProps) {
  const { fieldAt, focus } = useRowFocus();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each refusal
  useEffect(() => {
    if (error) focus(error.index);
  }, [error]);

  const template = categorySlug ? requirementTemplate(categorySlug, subcategory) : [];
  const add = () => {
    change((now) => ({ questions: [...now.questions, { text: '' }] }));
    focus(questions.length);
  };
  return (
    <FormSection
      title={t(
        'ماذا تحتاج من المشتري لتبدأ؟ (اختياري)',
        'What do you need from the buyer to start? (optional)',
      )}
      hint={t(
        'يجيب المشتري عن هذه الأسئلة بعد الدفع مباشرةً، ولا يبدأ عدّ مدة التسليم إلا بعد إجابته.',
        'The buyer answers these right after paying, and your delivery clock starts only once they have.',
      )}
    >
      {questions.map(({ text }, place) => (
        <QuestionRow
          key={place}
          place={place}
          text={text}
          change={change}
          error={error?.index === place ? error.message : undefined}
          fieldAt={fieldAt}
        />
      ))}
      {questions.length < MAX_REQUIREMENT_QUESTIONS && (
        <AddLink
          label={t('+ إضافة سؤال للمشتري', '+ Add a question for the buyer')}
          onPress={add}
          testID="create-service-add-question"
        />
      )}
      {templateAddsSomething(questions, template) && (
        <AddLink
          label={t(
            '+ إدراج أسئلة جاهزة لهذا القسم',
            '+ Insert ready-made questions for this category',
          )}
          onPress={() =>
            change((now) => ({ questions: appendTemplateTexts(now.questions, template) }))
          }
          testID="create-service-insert-template-questions"
        />
      )}
    </FormSection>
  );
}

type QuestionRowProps = {
  place: number;
  text: string;
  change: ChangeServiceForm;
  error?: string;
  fieldAt: RowFocus['fieldAt'];
};

const QuestionRow = memo(function QuestionRow({
  place,
  text,
  change,
  error,
  fieldAt,
}: QuestionRowProps) {
  const styles = useThemedStyles(makeStyles);
  const number = formatCount(place + 1);
  const name = t(`السؤال ${number}`, `Question ${number}`);
  const type = (typed: string) =>
    change(({ questions }) => ({
      questions: questions.map((row, at) => (at === place ? { ...row, text: typed } : row)),
    }));
  const remove = () =>
    change(({ questions }) => ({ questions: questions.filter((_, at) => at !== place) }));
  return (
    <View>
      <SentenceField
        inputRef={fieldAt(place)}
        label={name}
        value={text}
        onChangeText={type}
        maxLength={MAX_REQUIREMENT_QUESTION_CHARS}
        placeholder={t('مثال: ما اسم نشاطك التجاري؟', 'e.g. What is your business called?')}
        errorText={error}
        testID={`create-service-question-${place}`}
      />
      <View style={styles.foot}>
        <Text style={styles.count}>
          {!error && countOfLimit(text.length, MAX_REQUIREMENT_QUESTION_CHARS)}
        </Text>
        <RemoveLink about={name} isWritten={text.trim() !== ''} onPress={remove} />
      </View>
    </View>
  );
});

const makeStyles = (c: Palette) => ({
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  count: textRoles.caption(c),
});
