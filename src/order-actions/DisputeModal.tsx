import {
  DISPUTE_DESC_MAX,
  DISPUTE_DESC_MIN,
  DISPUTE_REASONS,
  disputeReasonLabel,
} from '@/core/orders/disputeRules';
import type { DisputeReason, OrderParty } from '@/core/records/orders';
import { bidiIsolate, isAr, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { LongTextField } from '@/ui/LongTextField';
import {
  type OpenDispute,
  orderDispute,
  useDisputeForm,
  useOpenMilestoneDispute,
} from './useDisputeForm';

type DisputeSheetProps = {
  otherPartyName: string;
  /** Also after the dispute was opened, then behind `onSubmitted`. */
  onClose: () => void;
  onSubmitted?: () => void;
};

type DisputeModalProps = DisputeSheetProps &
  ({ orderId: string; milestoneId?: undefined } | MilestoneRef);

/** A contract has several. */
type MilestoneRef = { milestoneId: string; milestoneTitle: string; myRole: OrderParty | null };

/** Brings in the staff, who decide about the money of an order or a milestone. */
export function DisputeModal(props: DisputeModalProps) {
  return props.milestoneId === undefined ? (
    <OrderDispute {...props} />
  ) : (
    <MilestoneDispute {...props} />
  );
}

function OrderDispute({ orderId, ...sheet }: DisputeSheetProps & { orderId: string }) {
  return <DisputeSheet {...sheet} about={orderId} open={orderDispute(orderId)} />;
}

function MilestoneDispute({ milestoneId, myRole, ...sheet }: DisputeSheetProps & MilestoneRef) {
  const open = useOpenMilestoneDispute(milestoneId, myRole);
  return <DisputeSheet {...sheet} about={milestoneId} open={open} />;
}

const HINTS: Record<DisputeReason, string> = {
  quality: t(
    'العمل المسلَّم دون المستوى المتوقّع',
    'The delivered work is below the expected standard',
  ),
  deadline: t(
    'لم يُسلَّم العمل في الموعد المتّفق عليه',
    "Work wasn't delivered by the agreed deadline",
  ),
  communication: t(
    'البائع لا يردّ أو التواصل غير كافٍ',
    'The seller is unresponsive or communication broke down',
  ),
  not_as_described: t('العمل يختلف عمّا تمّ الاتّفاق عليه', 'The work differs from what was agreed'),
  other: t('سبب مختلف: وضّحه في الوصف', 'A different reason: explain it in the description'),
};

/** Either side of a contract may open one. */
const MILESTONE_HINTS = {
  ...HINTS,
  communication: t(
    'الطرف الآخر لا يردّ أو التواصل غير كافٍ',
    'The other party is unresponsive or communication broke down',
  ),
};

type SheetProps = DisputeSheetProps & {
  about: string;
  open: OpenDispute;
  milestoneTitle?: string;
};

function DisputeSheet({
  otherPartyName,
  onClose,
  onSubmitted,
  about,
  open,
  milestoneTitle,
}: SheetProps) {
  const form = useDisputeForm(about, open, () => {
    onSubmitted?.();
    onClose();
  });
  const hints = milestoneTitle === undefined ? HINTS : MILESTONE_HINTS;
  return (
    <ActionSheet
      title={t('فتح نزاع', 'Open a dispute')}
      subtitle={milestoneTitle}
      intro={t(
        `سيتمّ تجميد الدفعة في الضمان ويراجع فريق نوفيل النزاع بينك وبين ${bidiIsolate(otherPartyName)} ثمّ يقرّر تحرير الدفعة أو استردادها أو تقسيمها بينكما.`,
        `The payment is frozen in escrow while the Nuvel team reviews the dispute between you and ${otherPartyName}, then decides to release it, refund it, or split it between you.`,
      )}
      onClose={onClose}
      busy={form.busy}
      error={form.error}
      primary={{
        label: t('فتح نزاع', 'Open a dispute'),
        disabled: !form.canSend,
        onPress: () => void form.send(),
      }}
    >
      <ChoiceGroup label={t('سبب النزاع', 'Reason for the dispute')} required>
        {DISPUTE_REASONS.map((reason) => (
          <ChoiceRow
            key={reason}
            label={disputeReasonLabel(reason, isAr)}
            detail={hints[reason]}
            chosen={reason === form.reason}
            disabled={form.busy}
            onPress={() => form.write({ reason })}
          />
        ))}
      </ChoiceGroup>
      <LongTextField
        label={t('اشرح ما حدث', 'Explain what happened')}
        required
        placeholder={t(
          'صف المشكلة بالتفصيل لمساعدة الفريق على اتّخاذ القرار…',
          'Describe the problem in detail to help the team decide…',
        )}
        value={form.description}
        onChange={(description) => form.write({ description })}
        min={DISPUTE_DESC_MIN}
        max={DISPUTE_DESC_MAX}
        lines={6}
        editable={!form.busy}
      />
    </ActionSheet>
  );
}
