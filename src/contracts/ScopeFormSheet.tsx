import { Text, View } from 'react-native';
import { minPaymentLabel } from '@/checkout/checkoutMethods';
import type { Contract } from '@/core/records/projects';
import { asciiDigitsOnly, exampleOf, formatPercent, isAr, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { LongTextField } from '@/ui/LongTextField';
import { formatIqd, PLATFORM_FEE_PERCENT } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, spacing } from '@/ui/tokens';
import { useAction } from '@/ui/useAction';
import { MIN_SCOPE_TITLE_CHARS, scopeAmountError, sellerReceives } from './scopeRules';
import { useScopeChanges } from './useScopeChanges';

const EXAMPLE_IQD = 50_000;
const MAX_TITLE_CHARS = 200;
const MAX_DESCRIPTION_CHARS = 2000;
const EMPTY = { title: '', amount: '', description: '' };

type ScopeFormSheetProps = {
  contract: Contract;
  buying: boolean;
  onClose: () => void;
};

/** The seller proposes extra work; the buyer's own is agreed at once. */
export function ScopeFormSheet({ contract, buying, onClose }: ScopeFormSheetProps) {
  const scope = useScopeChanges(contract.id);
  const total = scope.list?.contract_total ?? contract.total_amount;
  const kept = useKeptForm(`extra-work:${contract.id}`, EMPTY);
  const { form, change } = kept;
  const { busy, error, setError, run } = useAction({ ...kept, onSent: onClose });
  const title = form.title.trim();
  const amount = Number(form.amount);
  const amountError = scopeAmountError(amount, total, isAr);

  const write = (typed: Partial<typeof EMPTY>) => {
    change(typed);
    setError(null);
  };
  const send = () => {
    const description = form.description.trim() || undefined;
    void run(() => scope.create({ title, amount, description }, kept.noteTry));
  };

  return (
    <ActionSheet
      title={
        buying
          ? t('مرحلة مدفوعة إضافية', 'Extra paid milestone')
          : t('عرض سعر لعمل إضافي', 'Propose extra work')
      }
      onClose={onClose}
      busy={busy}
      error={error}
      primary={{
        label: buying ? t('إضافة المرحلة', 'Add milestone') : t('إرسال عرض السعر', 'Send proposal'),
        disabled:
          !scope.list ||
          title.length < MIN_SCOPE_TITLE_CHARS ||
          amount === 0 ||
          amountError !== null,
        onPress: send,
      }}
    >
      <Input
        label={t('عنوان المرحلة', 'Milestone title')}
        value={form.title}
        onChangeText={(typed) => write({ title: typed })}
        maxLength={MAX_TITLE_CHARS}
        editable={!busy}
      />
      <Input
        label={t('المبلغ (د.ع)', 'Amount (IQD)')}
        placeholder={exampleOf(EXAMPLE_IQD)}
        value={form.amount}
        onChangeText={(typed) => write({ amount: asciiDigitsOnly(typed) })}
        keyboardType="number-pad"
        helperText={minPaymentLabel(isAr)}
        errorText={amountError ?? undefined}
        editable={!busy}
      />
      {amount > 0 && !amountError && (
        <Summary amount={amount} total={total + amount} buying={buying} />
      )}
      <LongTextField
        label={t('الوصف', 'Description')}
        optional
        value={form.description}
        onChange={(description) => write({ description })}
        max={MAX_DESCRIPTION_CHARS}
        lines={3}
        editable={!busy}
      />
    </ActionSheet>
  );
}

/** What becomes of the contract and of the money. */
function Summary({ amount, total, buying }: { amount: number; total: number; buying: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const share = formatIqd(sellerReceives(amount), isAr);
  const fee = formatPercent(PLATFORM_FEE_PERCENT);
  const lines = [
    t(
      `إجمالي العقد الجديد: ${formatIqd(total, true)}`,
      `New contract total: ${formatIqd(total, false)}`,
    ),
    t(
      `يستلم البائع ${share} بعد عمولة المنصة (${fee}).`,
      `The seller receives ${share} after the ${fee} platform fee.`,
    ),
    buying
      ? t(
          'لا يُخصم أي مبلغ الآن. موّل المرحلة من قائمة المراحل حين تكون جاهزاً.',
          'Nothing is charged now. Fund the milestone from the list when you are ready.',
        )
      : t(
          'يُضاف بعد قبول المشتري. لا يُخصم أي مبلغ حتى يموّل المرحلة.',
          'Added once the buyer accepts. Nothing is charged until they fund it.',
        ),
  ];
  return (
    <View style={styles.summary}>
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  summary: {
    ...insetBox(c),
    gap: spacing[1],
  },
  line: text.body(c),
});
