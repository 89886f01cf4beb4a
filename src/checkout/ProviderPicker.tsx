import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { openAddress } from '@/device/openAddress';
import { CHOICE_ROW_HEIGHT, ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { EmptyState } from '@/ui/EmptyState';
import { Icon } from '@/ui/Icon';
import { InlineLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Skeleton } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { CHECKOUT_METHOD_ORDER, type CheckoutMethod } from './checkoutMethods';
import { checkoutProviderLabel } from './checkoutTexts';
import { ProviderMark } from './ProviderMark';
import { MethodNote } from './ProviderNotes';
import type { CheckoutCapabilities } from './useCheckoutCapabilities';
import { zainCashAppUrl } from './zainCashApp';

type ProviderPickerProps = {
  provider: CheckoutMethod;
  onSelect: (method: CheckoutMethod) => void;
  checkout: CheckoutCapabilities;
  /** That the money stays in escrow; a tip's doesn't. */
  escrowPriceNote?: boolean;
};

/** How to pay, of what the server accepts now. `usePaySheet` gives all that it takes. */
export function ProviderPicker({
  provider,
  onSelect,
  checkout,
  escrowPriceNote = true,
}: ProviderPickerProps) {
  const styles = useThemedStyles(makeStyles);
  const { available, loading, failed, retry } = checkout;
  const accepted = CHECKOUT_METHOD_ORDER.filter((method) => available[method]);

  if (loading) return <CheckingMethods />;
  if (failed || accepted.length === 0) {
    return (
      <EmptyState
        compact
        tone="error"
        icon="alert"
        title={
          failed
            ? t('تعذّر التحقق من طرق الدفع', 'Could not check payment methods')
            : t('لا توجد طريقة دفع متاحة حالياً', 'No payment methods are currently available')
        }
        body={failed ? t('حاول مجدداً.', 'Please try again.') : undefined}
        action={{ label: t('إعادة المحاولة', 'Try again'), onPress: retry }}
      />
    );
  }
  return (
    <View style={styles.block}>
      <ChoiceGroup label={heading()}>
        {accepted.map((method) => (
          <ChoiceRow
            key={method}
            label={checkoutProviderLabel(method)}
            logo={<ProviderMark method={method} />}
            chosen={method === provider}
            onPress={() => onSelect(method)}
          />
        ))}
      </ChoiceGroup>
      {available.zain_cash && provider === 'zain_cash' && <ZainCashAppLine />}
      {available[provider] && <MethodNote method={provider} qiCardAccepted={available.qi_card} />}
      {escrowPriceNote && <EscrowNote />}
    </View>
  );
}

const heading = () => t('طريقة الدفع', 'Payment method');

function CheckingMethods() {
  return (
    <View
      aria-busy
      {...announced}
      accessibilityLabel={t('جارٍ التحقق من طرق الدفع…', 'Checking payment methods…')}
    >
      <ChoiceGroup label={heading()}>
        <Skeleton height={CHOICE_ROW_HEIGHT} radius={radii.xl} />
        <Skeleton height={CHOICE_ROW_HEIGHT} radius={radii.xl} />
      </ChoiceGroup>
    </View>
  );
}

function ZainCashAppLine() {
  const styles = useThemedStyles(makeStyles);
  const open = () => {
    openAddress(zainCashAppUrl()).catch(() => {});
  };
  return (
    <Text style={styles.line}>
      {t('ليس لديك محفظة زين كاش؟ ', 'No Zain Cash wallet yet? ')}
      <InlineLink onPress={open}>{t('حمّل تطبيق زين كاش', 'Get the Zain Cash app')}</InlineLink>
    </Text>
  );
}

function EscrowNote() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.escrow}>
      <Icon name="lock" size={18} tone="brand" />
      <Text style={styles.escrowWords}>
        {t(
          'تدفع السعر المعروض فقط. يبقى المبلغ في الضمان حتى تقبل التسليم أو تنتهي مدة المراجعة.',
          'You pay the listed price only. The money stays in escrow until you accept the delivery or the review period ends.',
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[3] },
  line: text.note(c),
  escrow: {
    flexDirection: 'row',
    gap: spacing[2],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.brand[50],
  },
  escrowWords: { ...text.note(c), flex: 1, color: c.neutral[700] },
});
