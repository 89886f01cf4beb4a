import { Text, View } from 'react-native';
import { minPaymentLabel } from '@/checkout/checkoutMethods';
import { exampleOf, isAr, t } from '@/core/words';
import { announced } from '@/device/announced';
import { priceHintLine, priceStatus, priceStatusText } from '@/listing/prices/priceTexts';
import { useJobBudgetHint } from '@/listing/prices/usualPrices';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { budgetOf, type ChangeProject } from './projectForm';

type BudgetFieldProps = {
  value: string;
  change: ChangeProject;
  /** What is usual for it is said below the field. */
  category: string;
  problem: string | null | undefined;
  disabled: boolean;
};

const EXAMPLE_IQD = 150_000;

export function BudgetField({ value, change, category, problem, disabled }: BudgetFieldProps) {
  const styles = useThemedStyles(makeStyles);
  const hint = useJobBudgetHint(category);
  const usual = priceHintLine(hint, 'project');
  const warning = priceStatusText(priceStatus(budgetOf({ budget: value }), hint));
  return (
    <View>
      <Input
        label={t('ميزانيتك: كم ستدفع (د.ع)', "Your budget: how much you'll pay (IQD)")}
        accessibilityLabel={t('ميزانيتك: كم ستدفع', "Your budget: how much you'll pay")}
        placeholder={exampleOf(EXAMPLE_IQD)}
        keyboardType="numeric"
        forceLtr
        editable={!disabled}
        value={value}
        onChangeText={(budget) => change({ budget })}
        helperText={minPaymentLabel(isAr)}
        errorText={problem ?? undefined}
      />
      {usual !== '' && <Text style={styles.usual}>{usual}</Text>}
      {warning !== '' && (
        <Text style={styles.warning} {...announced}>
          {warning}
        </Text>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  usual: { ...text.note(c), marginTop: spacing[1] },
  warning: { ...text.note(c), marginTop: spacing[1], color: c.warning[700] },
});
