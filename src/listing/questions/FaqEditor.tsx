import { memo } from 'react';
import { type HostInstance, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Input } from '@/ui/Input';
import { FormSection } from '../FormSection';
import type { ChangeServiceForm, FaqDraft } from '../listingForm';
import { AddLink, RemoveLink } from '../rowLinks';
import { SentenceField } from '../SentenceField';
import { type RowFocus, useRowFocus } from '../useRowFocus';
import { faqErrors, MAX_FAQ_CHARS, MAX_FAQ_ENTRIES } from './faqRules';

type FaqEditorProps = {
  faq: readonly FaqDraft[];
  change: ChangeServiceForm;
  errors?: Record<number, string>;
  toMend: (view: HostInstance | null) => void;
};

export function FaqEditor({ faq, change, errors, toMend }: FaqEditorProps) {
  const [firstHalf] = Object.keys(faqErrors(faq));
  const { fieldAt, focus } = useRowFocus();
  const add = () => {
    change((now) => ({ faq: [...now.faq, { question: '', answer: '' }] }));
    focus(faq.length);
  };
  return (
    <FormSection
      title={t('الأسئلة الشائعة (اختياري)', 'FAQ (optional)')}
      hint={t(
        'أجب مسبقاً عمّا يسأله المشترون قبل الطلب. اكتب بلغتك فقط.',
        'Answer what buyers ask before ordering. Write in your own language only.',
      )}
    >
      {faq.map((row, place) => (
        <View key={place} ref={String(place) === firstHalf ? toMend : undefined}>
          <FaqRow
            place={place}
            row={row}
            change={change}
            error={errors?.[place]}
            fieldAt={fieldAt}
          />
        </View>
      ))}
      {faq.length < MAX_FAQ_ENTRIES && (
        <AddLink
          label={t('+ إضافة سؤال شائع', '+ Add an FAQ entry')}
          onPress={add}
          testID="create-service-add-faq"
        />
      )}
    </FormSection>
  );
}

type FaqRowProps = {
  place: number;
  row: FaqDraft;
  change: ChangeServiceForm;
  error?: string;
  fieldAt: RowFocus['fieldAt'];
};

const FaqRow = memo(function FaqRow({ place, row, change, error, fieldAt }: FaqRowProps) {
  const number = formatCount(place + 1);
  const name = t(`سؤال شائع ${number}`, `FAQ ${number}`);
  const update = (news: Partial<FaqDraft>) =>
    change(({ faq }) => ({
      faq: faq.map((one, at) => (at === place ? { ...one, ...news } : one)),
    }));
  return (
    <View>
      <SentenceField
        inputRef={fieldAt(place)}
        label={name}
        value={row.question}
        onChangeText={(question) => update({ question })}
        maxLength={MAX_FAQ_CHARS}
        placeholder={t(
          'مثال: هل يشمل السعر ملفات المصدر؟',
          'e.g. Does the price include source files?',
        )}
        testID={`create-service-faq-q-${place}`}
      />
      <Input
        label={t('الإجابة', 'Answer')}
        value={row.answer}
        onChangeText={(answer) => update({ answer })}
        maxLength={MAX_FAQ_CHARS}
        lines={3}
        errorText={error}
        testID={`create-service-faq-a-${place}`}
      />
      <RemoveLink
        about={name}
        isWritten={Boolean(row.question.trim() || row.answer.trim())}
        onPress={() => change(({ faq }) => ({ faq: faq.filter((_, at) => at !== place) }))}
      />
    </View>
  );
});
