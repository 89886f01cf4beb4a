import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { bidiIsolate, formatCount, isAr, spokenList, t } from '@/core/words';
import { CardActionBar } from '@/ui/CardActionBar';
import { FactsRow } from '@/ui/FactsRow';
import { formatDay } from '@/ui/lists/relativeDate';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { proposalStatusLabel } from '@/ui/statusLabels';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, spacing } from '@/ui/tokens';
import { isSiblingAwaitingPayment, siblingAwaitingPaymentMessage } from '../awaitingPayment';
import { TakeBackLink } from '../TakeBackLink';
import { isUnderConsideration, proposalTone, receiptLine } from './proposalCardRules';

type Handler = (proposal: Proposal) => void;

type ProposalCardProps = {
  proposal: Proposal;
  withdrawing: boolean;
  onOpen: Handler;
  onEditOffer: Handler;
  onEditFiles: Handler;
  onWithdraw: Handler;
};

/** A proposal that the person sent; unchanged ones are not drawn again. */
export const ProposalCard = memo(function ProposalCard({
  proposal,
  withdrawing,
  onOpen,
  onEditOffer,
  onEditFiles,
  onWithdraw,
}: ProposalCardProps) {
  const styles = useThemedStyles(makeStyles);
  const { job, status, estimated_duration: duration } = proposal;
  const open = isUnderConsideration(proposal);
  const label = proposalStatusLabel(status, isAr);
  const bid = formatIqd(proposal.bid_amount, isAr);
  const receipt = open ? receiptLine(proposal) : null;
  const passedOver = isSiblingAwaitingPayment(status, job.status)
    ? siblingAwaitingPaymentMessage()
    : null;
  return (
    <View style={styles.card}>
      <PressSurface
        accessibilityLabel={job.title}
        accessibilityHint={spokenList([label, passedOver, bid, duration, receipt])}
        disabled={!job.id}
        onPress={() => onOpen(proposal)}
        style={styles.touch}
      >
        <TitleWithStatus
          title={job.title}
          status={{ label, tone: proposalTone(status) }}
          style={styles.title}
          numberOfLines={2}
        />
        {passedOver && <Text style={styles.notice}>{passedOver}</Text>}
        <FactsRow
          facts={[bid, duration && bidiIsolate(duration)]}
          style={styles.terms}
          firstStyle={styles.bid}
        />
        {receipt && <Text style={styles.notice}>{receipt}</Text>}
      </PressSurface>
      <View style={[styles.foot, !open && styles.closedFoot]}>
        {open && (
          <CardActionBar
            about={job.title}
            primary={{
              label: t('تعديل العرض', 'Edit offer'),
              icon: 'edit',
              onPress: () => onEditOffer(proposal),
            }}
            secondary={
              status === 'pending'
                ? {
                    label: filesLabel(proposal.attachments?.length ?? 0),
                    icon: 'attach',
                    onPress: () => onEditFiles(proposal),
                  }
                : undefined
            }
          />
        )}
        <View style={styles.lastLine}>
          <Text style={styles.date}>{formatDay(proposal.submitted_at)}</Text>
          {open && (
            <TakeBackLink
              label={t('سحب', 'Withdraw')}
              spoken={t('سحب عرض السعر', 'Withdraw proposal')}
              about={job.title}
              busy={withdrawing}
              onPress={() => onWithdraw(proposal)}
            />
          )}
        </View>
      </View>
    </View>
  );
});

const filesLabel = (count: number) => `${t('المرفقات', 'Attachments')} (${formatCount(count)})`;

/** What most of them take, with letters of the usual size. */
export const PROPOSAL_CARD_HEIGHT = 220;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  touch: { gap: spacing[1], paddingHorizontal: spacing[4], paddingTop: spacing[4] },
  title: text.item(c),
  terms: text.body(c),
  bid: { ...text.body(c), fontFamily: fonts.arabicMobileSemiBold, color: c.brand[700] },
  notice: { ...text.note(c), color: c.warning[700] },
  foot: { gap: spacing[1], paddingHorizontal: spacing[4], paddingTop: spacing[3] },
  // Without the link's touch area, which brings the card's lower edge.
  closedFoot: { paddingTop: spacing[1], paddingBottom: spacing[4] },
  lastLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[3],
  },
  date: text.caption(c),
});
