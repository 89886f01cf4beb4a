import type { ReactNode, Ref } from 'react';
import { Text, View } from 'react-native';
import { UNPAID_COPY } from '@/checkout/unpaidOrderTexts';
import type { Contract, Milestone } from '@/core/records/projects';
import { contentAlign, formatCount, isAr, say, t } from '@/core/words';
import { DisputeSidesCard } from '@/order-actions/DisputeSidesCard';
import { useMilestoneDispute } from '@/order-actions/disputeRead';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { asideText } from './asideText';
import { fmtAutoRelease, fmtDate } from './contractDates';
import { type ContractRole, hasSplit, milestoneActions, milestoneWaitingOn } from './contractRules';
import { milestonePill } from './contractStatus';
import { DeliverableLinks } from './DeliverableLinks';
import { LateCancel } from './LateCancel';
import { MilestoneButtons } from './MilestoneButtons';
import { useConfirmingMilestones } from './milestonePayments';
import {
  escrowText,
  overdueText,
  revisionsLeftText,
  splitText,
  waitingText,
} from './milestoneTexts';
import type { MilestoneActions } from './useMilestoneActions';
import { WrittenWords } from './WrittenWords';

type MilestoneCardProps = {
  titleRef: Ref<Text>;
  milestone: Milestone;
  /** As the cards stand below each other, from 1. */
  number: number;
  role: ContractRole;
  contract: Contract;
  actions: MilestoneActions;
};

/** One part of the work: where it stands, what was handed in, and whose move it is. */
export function MilestoneCard({ titleRef, ...props }: MilestoneCardProps) {
  const { milestone, number, role, contract, actions } = props;
  const styles = useThemedStyles(makeStyles);
  const isConfirming = useConfirmingMilestones(contract)(milestone) && contract.status === 'active';
  const offered = isConfirming ? [] : milestoneActions(role, contract.status, milestone);
  const waiting =
    offered.length === 0 && waitingText(milestoneWaitingOn(role, milestone, contract.status));
  const status = milestone.blocked_reason ? say(milestone.blocked_reason) : waiting;
  const busy = actions.running.has(milestone.id);
  return (
    <View style={styles.card} testID={`milestone-${number}`}>
      <Head
        titleRef={titleRef}
        milestone={milestone}
        number={number}
        pill={milestonePill(milestone, contract)}
      >
        {milestone.escrow_status === 'released' && hasSplit(contract) ? (
          <Released milestone={milestone} />
        ) : (
          milestone.escrow_status && <EscrowNote words={escrowText(milestone.escrow_status)} />
        )}
      </Head>
      <Dates milestone={milestone} isActive={contract.status === 'active'} />
      {isLate(milestone, role, contract.status) && (
        <LateCancel
          milestone={milestone}
          busy={busy}
          onPress={() => void actions.confirmLateCancel(milestone)}
        />
      )}
      <HandedIn milestone={milestone} />
      {milestone.escrow_status === 'disputed' && role && (
        <DisputeSidesCard milestoneId={milestone.id} myRole={role} />
      )}
      <Judging milestone={milestone} buying={role === 'client'} isFrozen={!!contract.frozen_at} />
      {isConfirming && <Confirming onPay={() => actions.press('fund', milestone)} />}
      {status && <Text style={styles.status}>{status}</Text>}
      {offered.length > 0 && (
        <MilestoneButtons
          offered={offered}
          milestone={milestone}
          busy={busy}
          onPress={(action) => actions.press(action, milestone)}
        />
      )}
    </View>
  );
}

/** Paid work that did not come: the buyer reads how to get out of it. */
const isLate = (milestone: Milestone, role: ContractRole, contractStatus: Contract['status']) =>
  role === 'client' &&
  contractStatus === 'active' &&
  milestone.status === 'in_progress' &&
  milestone.escrow_status === 'funded' &&
  milestone.days_overdue != null;

/** Who has paid is asked for nothing until the server knows of it. */
function Confirming({ onPay }: { onPay: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={{ alignItems: 'flex-start' }}>
      <Text style={styles.body}>
        {`${say(UNPAID_COPY.confirming)}. `}
        {t('لا حاجة إلى الدفع مجدداً.', 'There is no need to pay again.')}
      </Text>
      <TextLink role="button" onPress={onPay}>
        {say(UNPAID_COPY.notPaidYet)}
      </TextLink>
    </View>
  );
}

type HeadProps = {
  titleRef: Ref<Text>;
  milestone: Milestone;
  number: number;
  pill: ReturnType<typeof milestonePill>;
  /** Where the money is. */
  children: ReactNode;
};

function Head({ titleRef, milestone, number, pill, children }: HeadProps) {
  const styles = useThemedStyles(makeStyles);
  const { title, description, amount } = milestone;
  return (
    <>
      <TitleWithStatus
        ref={titleRef}
        title={`${formatCount(number)}. ${title ?? ''}`}
        status={pill}
        style={styles.title}
        numberOfLines={2}
        role="heading"
        aria-level={3}
      />
      {description ? (
        <Text style={[styles.body, { textAlign: contentAlign(description) }]}>{description}</Text>
      ) : null}
      <View style={styles.money}>
        <Text style={styles.amount}>{formatIqd(amount, isAr)}</Text>
        {children}
      </View>
    </>
  );
}

function EscrowNote({ words }: { words: string }) {
  return <Text style={useThemedStyles(makeStyles).note}>{words}</Text>;
}

/** Only its dispute knows how much of it the seller got. */
function Released({ milestone: { id, amount } }: { milestone: Milestone }) {
  const { value: dispute, loading } = useMilestoneDispute(id);
  if (loading) return null;
  const refund = dispute?.status === 'resolved_split' ? dispute.split_refund_amount : null;
  return <EscrowNote words={refund ? splitText(amount, refund) : escrowText('released')} />;
}

function Dates({ milestone, isActive }: { milestone: Milestone; isActive: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const { due_date: due, days_overdue: late } = milestone;
  return (
    <>
      {due && <Text style={styles.note}>{`${t('الموعد', 'Due')}: ${fmtDate(due)}`}</Text>}
      {late != null && isActive && <Text style={styles.late}>{overdueText(late)}</Text>}
    </>
  );
}

function HandedIn({ milestone }: { milestone: Milestone }) {
  const styles = useThemedStyles(makeStyles);
  const { status, submission_note: note, deliverables, feedback } = milestone;
  return (
    <>
      {note && status !== 'pending' && (
        <WrittenWords label={t('ملاحظة البائع', "Seller's note")} words={note} />
      )}
      {deliverables?.length ? (
        <View>
          <Text style={styles.label}>{t('روابط التسليم', 'Deliverables')}</Text>
          <DeliverableLinks deliverables={deliverables} />
        </View>
      ) : null}
      {feedback && status === 'revision_requested' && (
        <View style={styles.feedback}>
          <WrittenWords label={t('ملاحظات المشتري', "Buyer's feedback")} words={feedback} />
        </View>
      )}
    </>
  );
}

type JudgingProps = { milestone: Milestone; buying: boolean; isFrozen: boolean };

/** How long the buyer has to judge the work, and how often it can still be sent back. */
function Judging({ milestone, buying, isFrozen }: JudgingProps) {
  const styles = useThemedStyles(makeStyles);
  const { status, available_actions: told, revisions_left: left } = milestone;
  if (status !== 'submitted') return null;
  // While staff look at the contract nothing is approved by itself.
  const until = isFrozen ? '' : fmtAutoRelease(milestone.auto_release_at);
  const mayReturn = !told || told.includes('request_revision');
  return (
    <>
      {until && (
        <Text style={styles.note}>
          {t(
            `إن لم تُراجَع، تُعتمَد المرحلة تلقائياً بحلول ${until}.`,
            `Auto-approves by ${until} if not reviewed sooner.`,
          )}
        </Text>
      )}
      {buying && mayReturn && typeof left === 'number' && (
        <Text style={styles.note}>{revisionsLeftText(left)}</Text>
      )}
    </>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  title: text.item(c),
  body: text.body(c),
  money: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing[3],
  },
  amount: text.heading(c),
  note: text.note(c),
  late: { ...text.label(c), color: c.danger[700] },
  label: text.label(c),
  feedback: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.warning[50] },
  status: asideText(c),
});
