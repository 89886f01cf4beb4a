import { Text } from 'react-native';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { RequirementField } from './RequirementField';
import { MAX_DETAILS_LENGTH } from './requirementRules';
import { useRequirementsForm } from './useRequirementsForm';

type SubmitRequirementsModalProps = { order: ServiceOrder; onClose: () => void };

/** What the seller has to know before the work can begin. */
export function SubmitRequirementsModal({ order, onClose }: SubmitRequirementsModalProps) {
  const form = useRequirementsForm(order, onClose);
  return (
    <ActionSheet
      title={t('متطلّبات الطلب', 'Order requirements')}
      intro={t(
        'يحتاج البائع إلى هذه المعلومات لبدء العمل على طلبك.',
        'The seller needs this information to start working on your order.',
      )}
      onClose={onClose}
      busy={form.sending}
      stopUploads={form.uploading ? form.stopUploads : undefined}
      error={form.error}
      primary={{
        label: t('إرسال متطلبات الطلب', 'Submit order requirements'),
        disabled: form.locked,
        onPress: () => void form.send(),
        testID: 'submit-requirements-button',
      }}
    >
      {form.questions.length === 0 && (
        <FreeDetails
          value={form.answers[0] ?? ''}
          editable={!form.sending}
          onChange={(details) => form.write(0, details)}
        />
      )}
      {form.questions.map((question, position) => (
        <RequirementField
          key={question.question + position}
          orderId={order.id}
          question={question}
          position={position}
          form={form}
        />
      ))}
    </ActionSheet>
  );
}

type FreeDetailsProps = { value: string; editable: boolean; onChange: (details: string) => void };

function FreeDetails({ value, editable, onChange }: FreeDetailsProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <Text style={styles.hint}>
        {t(
          'لا توجد أسئلة محدّدة لهذه الخدمة. شارك أي تفاصيل تساعد البائع على البدء.',
          'No specific questions for this service. Share any details that will help the seller get started.',
        )}
      </Text>
      <Input
        accessibilityLabel={t('معلومات إضافيّة', 'Additional info')}
        placeholder={t('اكتب هنا…', 'Type here…')}
        value={value}
        onChangeText={onChange}
        maxLength={MAX_DETAILS_LENGTH}
        editable={editable}
        lines={4}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({ hint: text.note(c) });
