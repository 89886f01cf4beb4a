import { View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Input } from '@/ui/Input';
import { MinLengthCounter } from '@/ui/MinLengthCounter';
import { DESCRIPTION_MAX_CHARS } from './listingErrors';
import { SERVICE_DESCRIPTION_MIN_CHARS } from './listingFloors';
import type { ChangeServiceForm } from './listingForm';
import { SentenceField } from './SentenceField';
import { TITLE_MAX_CHARS } from './titleRules';

type TextFieldProps = { value: string; change: ChangeServiceForm; error?: string | null };

export function TitleField({ value, change, error }: TextFieldProps) {
  return (
    <SentenceField
      label={t('عنوان الخدمة', 'Service title')}
      required
      value={value}
      onChangeText={(title) => change({ title })}
      maxLength={TITLE_MAX_CHARS}
      spellCheck
      autoCorrect
      helperText={t(
        'ابدأ بما سيحصل عليه المشتري، مثل: «سأصمم لك شعاراً احترافياً مع ثلاثة مقترحات».',
        'Start with what the buyer gets, e.g. “I will design a professional logo with three concepts”.',
      )}
      errorText={error ?? undefined}
    />
  );
}

type DescriptionFieldProps = TextFieldProps & {
  /** False while a description that is too short may stay as it is. */
  enforced: boolean;
};

export function DescriptionField({ value, change, error, enforced }: DescriptionFieldProps) {
  const min = SERVICE_DESCRIPTION_MIN_CHARS;
  return (
    <View>
      <Input
        label={t('الوصف', 'Description')}
        required
        value={value}
        onChangeText={(description) => change({ description })}
        maxLength={DESCRIPTION_MAX_CHARS}
        lines={6}
        spellCheck
        autoCorrect
        helperText={t(
          `اشرح ما ستسلّمه، وبأي صيغة، وما تحتاجه من المشتري. ${formatCount(min)} حرفاً على الأقل.`,
          `Explain what you deliver, in what format, and what you need from the buyer. At least ${min} characters.`,
        )}
        errorText={error ?? undefined}
      />
      <MinLengthCounter text={value} min={min} enforced={enforced} />
    </View>
  );
}
