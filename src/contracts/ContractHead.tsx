import type { Ref } from 'react';
import { Text, View } from 'react-native';
import { ChatButton } from '@/chat/ChatButton';
import { messagesApi } from '@/core/api/messagesApi';
import { openTab, useOpenScreen } from '@/core/openScreen';
import type { Contract } from '@/core/records/projects';
import { useNow } from '@/core/useNow';
import { bidiIsolate, isAr, t, textStart } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { DisputeLoadError } from '@/order-actions/DisputeLoadError';
import { useMilestoneDispute } from '@/order-actions/disputeRead';
import { disputeAnswerLine } from '@/order-actions/disputeTexts';
import { UnderReviewNote } from '@/order-actions/UnderReviewNote';
import { Button } from '@/ui/Button';
import { type Facts, FactsRow } from '@/ui/FactsRow';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { TextLink } from '@/ui/TextLink';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { AddButton } from './AddButton';
import { findContractConversation } from './contractConversation';
import { fmtDate } from './contractDates';
import { buyerCancelLocked, contractActions, hasDispute } from './contractRules';
import { contractHint, contractPill } from './contractStatus';
import { useConfirmingMilestones } from './milestonePayments';
import { paidMilestonesLabel } from './milestoneTexts';
import type { Viewer } from './useContractPage';

type ContractHeadProps = {
  titleRef: Ref<Text>;
  contract: Contract;
  viewer: Viewer;
  onAdd: () => void;
  onCancel: () => void;
};

/** What was agreed, with whom, and how much of it is paid. */
export function ContractHead({ titleRef, contract, viewer, ...on }: ContractHeadProps) {
  const styles = useThemedStyles(makeStyles);
  const hint = contractHint(contract, viewer.buying, useConfirmingMilestones(contract));
  return (
    <View style={styles.card}>
      <TitleWithStatus
        ref={titleRef}
        role="heading"
        aria-level={1}
        title={contract.title}
        status={contractPill(contract)}
        style={styles.title}
        numberOfLines={3}
      />
      <OtherParty contract={contract} viewer={viewer} />
      {contract.milestones
        ?.filter((one) => one.escrow_status === 'disputed')
        .map(({ id }) => (
          <AnswerDue key={id} milestoneId={id} role={viewer.role} />
        ))}
      {hint && <Text style={styles.hint}>{hint}</Text>}
      {contract.frozen_at && <UnderReviewNote contract />}
      <ProjectLink job={contract.job} />
      <Money contract={contract} />
      <FactsRow facts={progressFacts(contract)} style={styles.note} />
      <HeadActions contract={contract} viewer={viewer} {...on} />
    </View>
  );
}

type AnswerDueProps = { milestoneId: string; role: Viewer['role'] };

/** A dispute may be decided without the side that doesn't answer in time. */
function AnswerDue({ milestoneId, role }: AnswerDueProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const read = useMilestoneDispute(milestoneId);
  if (!read.value) return <DisputeLoadError read={read} />;
  const line = disputeAnswerLine(read.value, role, now);
  return line && <Text style={styles.urgent}>{line}</Text>;
}

function OtherParty({ contract, viewer }: Pick<ContractHeadProps, 'contract' | 'viewer'>) {
  const styles = useThemedStyles(makeStyles);
  const { buying, other, otherName } = viewer;
  const side = buying ? t('البائع', 'Seller') : t('المشتري', 'Buyer');
  return (
    <View style={styles.party}>
      <View style={styles.person}>
        <PersonAvatar path={other?.avatar_url ?? null} name={otherName} diameter={36} />
        <Text style={styles.name}>{`${side}: ${bidiIsolate(otherName)}`}</Text>
      </View>
      <ChatButton
        label={buying ? t('راسل البائع', 'Message seller') : t('راسل المشتري', 'Message buyer')}
        find={() => findContractConversation(contract.id, messagesApi)}
        onNone={() => openTab('inbox')}
      />
    </View>
  );
}

function ProjectLink({ job }: Pick<Contract, 'job'>) {
  const openScreen = useOpenScreen();
  if (!job?.title) return null;
  const words = `${t('المشروع', 'Project')}: ${bidiIsolate(job.title)}`;
  return (
    <View style={{ alignItems: 'flex-start' }}>
      <TextLink
        style={{ textAlign: textStart }}
        onPress={() => openScreen({ kind: 'job_detail', id: job.id })}
      >
        {words}
      </TextLink>
    </View>
  );
}

function Money({ contract }: Pick<ContractHeadProps, 'contract'>) {
  const styles = useThemedStyles(makeStyles);
  // Large letters put one sum below the other.
  const sum = { flexGrow: 1, flexBasis: SUM_WIDTH * fontScale() };
  return (
    <View style={styles.amounts}>
      <View style={sum}>
        <Text style={styles.note}>{t('قيمة العقد', 'Contract value')}</Text>
        <Text style={styles.figure}>{formatIqd(contract.total_amount, isAr)}</Text>
      </View>
      <View style={sum}>
        <Text style={styles.note}>{t('المدفوع للبائع', 'Paid out')}</Text>
        <Text style={[styles.figure, styles.paid]}>{formatIqd(contract.amount_paid, isAr)}</Text>
      </View>
    </View>
  );
}

const SUM_WIDTH = 130;

function progressFacts({ started_at, deadline, milestones = [] }: Contract): Facts {
  const paid = milestones.filter(({ status }) => status === 'paid').length;
  return [
    t(`بدأ ${fmtDate(started_at)}`, `Started ${fmtDate(started_at)}`),
    deadline && `${t('الموعد', 'Due')} ${fmtDate(deadline)}`,
    paidMilestonesLabel(paid, milestones.length),
  ];
}

function HeadActions({ contract, viewer, onAdd, onCancel }: Omit<ContractHeadProps, 'titleRef'>) {
  const styles = useThemedStyles(makeStyles);
  const actions = contractActions(viewer.role, contract);
  const isLocked =
    viewer.buying &&
    contract.status === 'active' &&
    !actions.includes('cancel') &&
    !hasDispute(contract) &&
    buyerCancelLocked(contract);
  return (
    <>
      {actions.length > 0 && (
        <View style={styles.buttons}>
          {actions.includes('add_milestones') && (
            <AddButton
              label={t('＋ إضافة مرحلة', '＋ Add milestone')}
              fullWidth={false}
              onPress={onAdd}
            />
          )}
          {actions.includes('cancel') && (
            <Button
              label={t('إلغاء العقد', 'Cancel contract')}
              variant="dangerOutline"
              size="sm"
              fullWidth={false}
              onPress={onCancel}
            />
          )}
        </View>
      )}
      {isLocked && (
        <Text style={styles.note}>
          {t(
            'بدأ البائع العمل على مرحلة دفعت مبلغها. لإنهاء العقد، اطلب من البائع إلغاءه أو افتح نزاعاً على تلك المرحلة.',
            'The seller has started work on a milestone you paid for. To end the contract, ask the seller to cancel it or open a dispute on that milestone.',
          )}
        </Text>
      )}
    </>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[4] },
  title: text.title(c),
  // The button stands beside the name, or below one that needs the whole line.
  party: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[2],
    rowGap: spacing[2],
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: spacing[2], maxWidth: '100%' },
  name: { ...text.item(c), flexShrink: 1 },
  urgent: { ...text.label(c), color: c.danger[700] },
  hint: { ...text.body(c), color: c.warning[700] },
  note: text.note(c),
  amounts: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[3] },
  figure: text.heading(c),
  paid: { color: c.success[700] },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
});
