import { Text, View } from 'react-native';
import { ProviderPicker } from '@/checkout/ProviderPicker';
import type { Contract, Milestone } from '@/core/records/projects';
import { contentAlign, isAr, lineStart, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { ActionSheet } from '@/ui/ActionSheet';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, spacing } from '@/ui/tokens';
import { type MilestoneContext, milestoneContextLine } from './milestoneContext';
import { useFundMilestone } from './useFundMilestone';

type FundMilestoneModalProps = Omit<MilestoneContext, 'ar'> & {
  /** The page holds the sheet while the buyer can pay, so that the payment method stays chosen. */
  visible: boolean;
  milestone: Milestone | undefined;
  contract: Contract;
  /** Also when the payment page has opened, or the milestone turned out to be paid. */
  onClose: () => void;
  onBegun: () => void;
};

/** The buyer pays one milestone; the platform holds the money until the work is approved. */
export function FundMilestoneModal({
  visible,
  milestone,
  contract,
  onClose,
  onBegun,
  ...context
}: FundMilestoneModalProps) {
  const { pay, busy, error, fund, close } = useFundMilestone({
    contract,
    visible,
    milestone,
    onClose,
    onBegun,
  });
  return (
    <ActionSheet
      title={t('تمويل المرحلة', 'Fund milestone')}
      visible={visible}
      onClose={close}
      busy={busy}
      error={error}
      // The ways to pay arrive later: nothing may move away from under a finger.
      minHeight="92%"
      primary={{
        label: milestone ? pay.buttonLabel(milestone.amount) : t('الدفع الآن', 'Pay now'),
        disabled: !milestone || !pay.ready,
        onPress: () => void fund(),
      }}
    >
      {milestone && (
        <Summary milestone={milestone} context={milestoneContextLine({ ...context, ar: isAr })} />
      )}
      <ProviderPicker {...pay.picker} />
    </ActionSheet>
  );
}

function Summary({ milestone, context }: { milestone: Milestone; context: string | null }) {
  const styles = useThemedStyles(makeStyles);
  const { title, amount } = milestone;
  return (
    <View style={styles.summary}>
      {context && (
        // Larger letters get another line, so that they cost no words.
        <Text style={styles.context} numberOfLines={Math.ceil(2 * fontScale())}>
          {lineStart + context}
        </Text>
      )}
      <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
        {title}
      </Text>
      <Text style={styles.amount}>{formatIqd(amount, isAr)}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  summary: {
    ...insetBox(c),
    gap: spacing[1],
  },
  context: { ...text.body(c), color: c.neutral[600] },
  title: text.item(c),
  amount: text.title(c),
});
