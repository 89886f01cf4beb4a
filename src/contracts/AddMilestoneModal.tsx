import { Text } from 'react-native';
import { minPaymentLabel } from '@/checkout/checkoutMethods';
import type { Contract } from '@/core/records/projects';
import {
  asciiDigitsOnly,
  bidiIsolate,
  exampleOf,
  isAr,
  lineStart,
  META_SEP,
  t,
} from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import { LongTextField } from '@/ui/LongTextField';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { sourceNote } from './milestoneSplit';
import { MAX_DESCRIPTION_CHARS, MAX_TITLE_CHARS, useNewMilestone } from './useNewMilestone';

const EXAMPLE_IQD = 50_000;

type AddMilestoneModalProps = {
  contract: Contract;
  visible: boolean;
  onClose: () => void;
  onDone: () => void;
};

/** The buyer splits the contract's total anew; it stays as high as it was. */
export function AddMilestoneModal({ contract, onDone, ...sheet }: AddMilestoneModalProps) {
  const styles = useThemedStyles(makeStyles);
  const form = useNewMilestone(contract, onDone);
  const { split, busy } = form;
  const note = sourceNote(split);
  return (
    <ActionSheet
      {...sheet}
      title={t('إضافة مرحلة', 'Add a milestone')}
      intro={t(
        `قيمة العقد تبقى كما هي. المتبقّي غير الموزّع: ${formatIqd(split.unallocated, true)}`,
        `The contract total stays as it is. Unallocated: ${formatIqd(split.unallocated, false)}`,
      )}
      busy={busy}
      error={form.error}
      primary={{
        label: t('إضافة', 'Add'),
        disabled: !form.canAdd,
        onPress: () => void form.add(),
      }}
    >
      <Input
        label={t('عنوان المرحلة', 'Milestone title')}
        placeholder={t('مثال: تصميم الصفحة الرئيسية', 'e.g. Homepage design')}
        value={form.title}
        onChangeText={(title) => form.write({ title })}
        maxLength={MAX_TITLE_CHARS}
        editable={!busy}
      />
      <Input
        label={t('المبلغ (د.ع)', 'Amount (IQD)')}
        placeholder={exampleOf(EXAMPLE_IQD)}
        value={form.amount}
        onChangeText={(typed) => form.write({ amount: asciiDigitsOnly(typed) })}
        keyboardType="number-pad"
        helperText={minPaymentLabel(isAr)}
        editable={!busy}
      />
      {split.shortfall > 0 && split.sources.length > 0 && (
        <ChoiceGroup label={t('اقتطع الباقي من', 'Take the rest from')}>
          {split.sources.map(({ id, title, amount }) => (
            <ChoiceRow
              key={id}
              label={lineStart + bidiIsolate(title) + META_SEP + formatIqd(amount, isAr)}
              chosen={id === split.source?.id}
              disabled={busy}
              onPress={() => form.chooseSource(id)}
            />
          ))}
        </ChoiceGroup>
      )}
      {note && <Text style={styles.note}>{note}</Text>}
      <LongTextField
        label={t('الوصف', 'Description')}
        optional
        placeholder={t(
          'ما الذي تتوقّع تسليمه في هذه المرحلة؟',
          'What should this milestone deliver?',
        )}
        value={form.description}
        onChange={(description) => form.write({ description })}
        max={MAX_DESCRIPTION_CHARS}
        lines={3}
        editable={!busy}
      />
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({ note: text.body(c) });
