import { Text, View } from 'react-native';
import { ProviderPicker } from '@/checkout/ProviderPicker';
import { usePaySheet } from '@/checkout/usePaySheet';
import { useWalletCheck } from '@/checkout/useWalletCheck';
import { WalletCheckStep } from '@/checkout/WalletCheckStep';
import type { Proposal } from '@/core/records/projects';
import { bidiIsolate, contentAlign, isAr, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { BelowFold } from '@/ui/BelowFold';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { personName } from '../personName';
import { type HireProps, useHire } from './useHire';

type HireAndPaySheetProps = {
  visible: boolean;
  proposal: Proposal;
  onClose: () => void;
  /** The buyer is on the payment page. */
  onInitiated: () => void;
};

/** The last step of hiring a seller. The way to pay outlasts an opening. */
export function HireAndPaySheet({ visible, ...hire }: HireAndPaySheetProps) {
  const pay = usePaySheet(visible, 'hire');
  const wallet = useWalletCheck('hire', visible);
  return visible && <HireSheet {...hire} pay={pay} wallet={wallet} />;
}

function HireSheet({ onClose, ...props }: HireProps & Pick<HireAndPaySheetProps, 'onClose'>) {
  const { pay, wallet } = props;
  const { proposal, busy, error, hire, asksForWallet, leaveWalletStep } = useHire(props);
  const title = t('وظّف وادفع', 'Hire and pay');
  if (asksForWallet) {
    return (
      <WalletCheckStep
        context="hire"
        title={title}
        holdMinutes={wallet.holdMinutes}
        busy={busy}
        onClose={onClose}
        onAnswer={wallet.answer}
        onContinue={hire}
        onLater={onClose}
        onBack={leaveWalletStep}
      />
    );
  }
  return (
    <ActionSheet
      title={title}
      minHeight="92%"
      busy={busy}
      error={error}
      onClose={onClose}
      primary={{
        label: pay.buttonLabel(proposal.bid_amount),
        disabled: !pay.ready,
        onPress: hire,
      }}
    >
      <HireSummary proposal={proposal} />
      <BelowFold>
        <ProviderPicker {...pay.picker} />
      </BelowFold>
    </ActionSheet>
  );
}

function HireSummary({ proposal }: { proposal: Proposal }) {
  const styles = useThemedStyles(makeStyles);
  const { job, freelancer, bid_amount } = proposal;
  return (
    <View style={styles.summary}>
      {job.title ? (
        <Text style={[styles.project, { textAlign: contentAlign(job.title) }]} numberOfLines={2}>
          {job.title}
        </Text>
      ) : null}
      <Text style={styles.seller} numberOfLines={1}>
        {t('البائع: ', 'Seller: ') + bidiIsolate(personName(freelancer))}
      </Text>
      <Text style={styles.amount}>{formatIqd(bid_amount, isAr)}</Text>
      <Text style={styles.note}>
        {t(
          'لن يتم توظيف البائع حتى يكتمل الدفع.',
          "The seller isn't hired until the payment completes.",
        )}
      </Text>
      <Text style={styles.note}>
        {t(
          'عند اكتمال الدفع تُرفض بقية العروض ويبدأ البائع العمل.',
          'Once the payment completes, the other proposals are declined and the seller starts work.',
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  summary: {
    gap: spacing[1],
    padding: spacing[4],
    borderRadius: radii.xl,
    backgroundColor: c.brand[50],
  },
  project: text.item(c),
  seller: text.body(c),
  amount: { ...text.display(c), color: c.brand[700] },
  note: text.note(c),
});
