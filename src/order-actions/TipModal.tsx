import { Text } from 'react-native';
import { minPaymentLabel } from '@/checkout/checkoutMethods';
import { ProviderPicker } from '@/checkout/ProviderPicker';
import type { ServiceOrder } from '@/core/records/orders';
import { bidiIsolate, formatCount, isAr, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { Input } from '@/ui/Input';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { revealFocusedField } from '@/ui/revealFocusedField';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { MIN_TIP_IQD, TIP_PRESETS, tipFeeIntro } from './tipRules';
import { TIP_DIGITS_MAX, useTipFee, useTipForm } from './useTipForm';

type TipModalProps = {
  order: ServiceOrder;
  sellerName: string;
  /** The page holds the sheet while a tip is possible, so that the payment method stays chosen. */
  visible: boolean;
  onClose: () => void;
  /** The payment page or the wallet has opened; `onClose` follows. */
  onInitiated: () => void;
};

/** The buyer thanks the seller with money, paid like an order. */
export function TipModal({ order, sellerName, visible, onClose, onInitiated }: TipModalProps) {
  const tip = useTipForm(order, visible, () => {
    onInitiated();
    onClose();
  });
  const { amount, busy } = tip;
  return (
    <ActionSheet
      title={t('أرسل إكرامية', 'Send a tip')}
      visible={visible}
      onClose={onClose}
      busy={busy}
      error={tip.error}
      // The ways to pay arrive later: nothing may move away from under a finger.
      minHeight="92%"
      primary={{
        label:
          amount >= MIN_TIP_IQD
            ? t(`أرسل ${formatIqd(amount, true)}`, `Send ${formatIqd(amount, false)}`)
            : t('أرسل إكرامية', 'Send tip'),
        disabled: !tip.canSend,
        onPress: () => void tip.send(),
      }}
    >
      <FeeSentence amount={amount} sellerName={sellerName} />
      <ChoiceChips
        label={t('اختر مبلغاً', 'Choose an amount')}
        choices={TIP_PRESETS.map((preset) => ({
          value: preset,
          label: formatIqd(preset, isAr),
        }))}
        selected={tip.preset}
        disabled={busy}
        onSelect={tip.choose}
      />
      <Input
        label={t('أو مبلغ مخصّص (بالدينار)', 'Or a custom amount (in IQD)')}
        placeholder={t('مثال: ١٥٠٠٠', 'e.g. 15000')}
        value={tip.custom}
        onChangeText={tip.type}
        keyboardType="number-pad"
        maxLength={TIP_DIGITS_MAX}
        helperText={minPaymentLabel(isAr)}
        editable={!busy}
      />
      <ProviderPicker {...tip.picker} escrowPriceNote={false} />
    </ActionSheet>
  );
}

/** Asks for the fee anew each time the sheet shows. */
function FeeSentence({ amount, sellerName }: { amount: number; sellerName: string }) {
  const styles = useThemedStyles(makeStyles);
  const name = t(bidiIsolate(sellerName), sellerName);
  return (
    // It grows with the amount, and would push the field away under the typing.
    <Text style={styles.body} onLayout={revealFocusedField}>
      {tipFeeIntro(useTipFee(), amount, name, isAr, formatCount)}
    </Text>
  );
}

const makeStyles = (c: Palette) => ({ body: text.body(c) });
