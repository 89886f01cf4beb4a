import { Text, View } from 'react-native';
import { contractsApi } from '@/core/api/contractsApi';
import type { Contract } from '@/core/records/projects';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { useAction } from '@/ui/useAction';
import { actOnContract, takeContract } from './contractRead';
import { areSurelySettled } from './milestonePayments';

/** Characters, without the blanks around. */
const MIN_REASON_CHARS = 10;
const MAX_REASON_CHARS = 1000;

type CancelContractModalProps = {
  contract: Contract;
  visible: boolean;
  onClose: () => void;
  onDone: () => void;
};

/** Either party ends the contract, and tells the other one why. */
export function CancelContractModal({ contract, onDone, ...sheet }: CancelContractModalProps) {
  const styles = useThemedStyles(makeStyles);
  const { form, change, discard } = useKeptForm(`cancel-contract:${contract.id}`, { reason: '' });
  const { busy, error, setError, run } = useAction();
  const reason = form.reason.trim();
  const title = t('إلغاء العقد', 'Cancel contract');

  /** Not while a payment for a part of it may be on its way: then the sheet closes, too. */
  const mayEnd = async () => {
    const isSettled = await areSurelySettled(contract, contract.milestones);
    if (!isSettled) sheet.onClose();
    return isSettled;
  };

  const cancel = async () => {
    const work = () =>
      actOnContract(contract.id, () => contractsApi.cancel(contract.id, reason), {
        show: takeContract,
        isDone: ({ status }) => status === 'cancelled',
      });
    const done = await run(work, mayEnd);
    if (!done) return;
    discard();
    onDone();
  };

  return (
    <ActionSheet
      {...sheet}
      title={title}
      busy={busy}
      error={error}
      primary={{
        label: title,
        danger: true,
        disabled: reason.length < MIN_REASON_CHARS,
        onPress: () => void cancel(),
      }}
    >
      <View style={styles.warning}>
        <Text style={styles.words}>{warning(contract)}</Text>
      </View>
      <LongTextField
        label={t('السبب (يراه الطرف الآخر)', 'Reason (the other party will see this)')}
        placeholder={t('لماذا تُلغي هذا العقد؟', 'Why are you cancelling?')}
        value={form.reason}
        onChange={(typed) => {
          change({ reason: typed });
          setError(null);
        }}
        min={MIN_REASON_CHARS}
        max={MAX_REASON_CHARS}
        editable={!busy}
      />
    </ActionSheet>
  );
}

function warning({ milestones = [] }: Contract): string {
  return milestones.some((one) => one.escrow_status === 'funded')
    ? t(
        'سيُلغى العقد وتُعاد المبالغ المحفوظة في الضمان إلى المشتري بوسيلة الدفع نفسها. لا يمكن التراجع.',
        'The contract ends, and what is held in escrow goes back to the buyer by the same payment method. This cannot be undone.',
      )
    : t('سيُلغى العقد. لا يمكن التراجع.', 'The contract ends. This cannot be undone.');
}

const makeStyles = (c: Palette) => ({
  warning: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.danger[50] },
  words: { ...text.body(c), color: c.danger[700] },
});
