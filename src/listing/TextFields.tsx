import { View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { LongEnoughField } from './LongEnoughField';
import { DESCRIPTION_MAX_CHARS, type ListingJudgement } from './listingErrors';
import { SERVICE_DESCRIPTION_MIN_CHARS } from './listingFloors';
import type { ChangeServiceForm, ServiceForm } from './listingForm';
import { SentenceField } from './SentenceField';
import { TITLE_MAX_CHARS } from './titleRules';
import type { useListingJump } from './useListingJump';

type ListingTextsProps = {
  form: ServiceForm;
  change: ChangeServiceForm;
  track: ReturnType<typeof useListingJump>['track'];
  errors: Partial<ListingJudgement['errors']>;
  /** False while a description that is too short may stay as it is. */
  descriptionEnforced: boolean;
};

/** The words of a listing. */
export function ListingTexts({
  form,
  change,
  track,
  errors,
  descriptionEnforced,
}: ListingTextsProps) {
  return (
    <>
      <View ref={track('title')}>
        <TitleField value={form.title} change={change} error={errors.title} />
      </View>
      <View ref={track('description')}>
        <DescriptionField
          value={form.description}
          change={change}
          error={errors.description}
          enforced={descriptionEnforced}
        />
      </View>
    </>
  );
}

type TextFieldProps = { value: string; change: ChangeServiceForm; error?: string | null };

function TitleField({ value, change, error }: TextFieldProps) {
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

type DescriptionFieldProps = TextFieldProps & { enforced: boolean };

function DescriptionField({ value, change, error, enforced }: DescriptionFieldProps) {
  const min = SERVICE_DESCRIPTION_MIN_CHARS;
  return (
    <LongEnoughField
      label={t('الوصف', 'Description')}
      required
      value={value}
      min={min}
      enforced={enforced}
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
  );
}
