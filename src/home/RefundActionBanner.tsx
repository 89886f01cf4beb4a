import { isAr, t } from '@/core/words';
import type { PendingRefund } from '@/money/pendingRefunds';
import { RefundDestinationForm } from '@/money/RefundDestinationForm';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { Button } from '@/ui/Button';
import { formatIqd } from '@/ui/money';
import { KeptRoom } from './KeptRoom';
import { NoticeCard } from './NoticeCard';
import { reloadOwnAffairs, usePendingRefunds } from './ownAffairs';

/** Money that can't go back the way it came: its owner says where to send it. One at a time. */
export function RefundActionBanner() {
  const { value: [next] = [], settled } = usePendingRefunds();
  const {
    form: { asked },
    change,
    discard,
  } = useKeptForm('refund-sheet', CLOSED);
  const close = () => {
    discard();
    reloadOwnAffairs();
  };
  return (
    <>
      <KeptRoom name="refund" known={settled}>
        {next && (
          <NoticeCard icon="cash" title={owedLine(next)} testID="home-refund">
            <Button label={ASK} size="sm" onPress={() => change({ asked: next })} />
          </NoticeCard>
        )}
      </KeptRoom>
      {asked && (
        <ActionSheet title={ASK} subtitle={formatIqd(asked.amount, isAr)} onClose={close}>
          <RefundDestinationForm refundId={asked.refund_id} />
        </ActionSheet>
      )}
    </>
  );
}

/** The open sheet keeps its refund: once answered, that one is no longer listed. */
const CLOSED: { asked: PendingRefund | null } = { asked: null };

const ASK = t('أرسل الرقم', 'Send the number');

function owedLine({ amount }: PendingRefund): string {
  const money = formatIqd(amount, isAr);
  return t(
    `مبلغ ${money} مستحَق لك. أرسل لنا رقم محفظة سوبر كي أو حساب كي كارد لنحوّله إليك.`,
    `${money} is owed to you. Send us your SuperQi wallet or Qi Card account number so we can send it.`,
  );
}
