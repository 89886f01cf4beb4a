import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Contract } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { bidiIsolate, formatCount, isAr, spokenList, t } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { fmtDate } from './contractDates';
import { useRunningContract } from './contractRead';
import { contractHint, contractPill } from './contractStatus';
import { useConfirmingMilestones } from './milestonePayments';

type ContractRowProps = { contract: Contract; onPress: (contract: Contract) => void };

/** One contract in the list; unchanged ones are not drawn again. */
export const ContractRow = memo(function ContractRow({ contract, onPress }: ContractRowProps) {
  const styles = useThemedStyles(makeStyles);
  const userId = useAuthStore((state) => state.user?.id);
  const { title, client, freelancer } = contract;
  const [done, count] = [contract.completed_milestones ?? 0, contract.milestone_count ?? 0];
  const [doneShown, countShown] = [formatCount(done), formatCount(count)];
  const buying = client?.id === userId;
  const pill = contractPill(contract);
  const running = useRunningContract(contract) ?? contract;
  const hint = contractHint(running, buying, useConfirmingMilestones(running));
  const party = `${buying ? t('البائع', 'Seller') : t('المشتري', 'Buyer')}: ${bidiIsolate(
    safeDisplayName(buying ? freelancer : client),
  )}`;
  const steps = t(`المراحل: ${doneShown}/${countShown}`, `${done}/${count} milestones`);
  const started = fmtDate(contract.started_at);
  return (
    <PressSurface
      accessibilityLabel={title}
      accessibilityHint={spokenList([
        pill.label,
        party,
        hint,
        formatIqd(contract.total_amount, isAr),
        // A fraction would be said as a part of the whole.
        t(`المراحل: ${doneShown} من ${countShown}`, `${done} of ${count} milestones`),
        started,
        contract.public_ref,
      ])}
      onPress={() => onPress(contract)}
      style={styles.card}
    >
      <TitleWithStatus title={title} status={pill} style={styles.title} numberOfLines={2} />
      <FactsRow
        facts={[party, contract.public_ref && bidiIsolate(contract.public_ref)]}
        style={styles.note}
      />
      {hint && <Text style={styles.hint}>{hint}</Text>}
      <View style={styles.foot}>
        <FactsRow
          facts={[formatIqd(contract.total_amount, isAr), steps]}
          style={styles.note}
          firstStyle={styles.amount}
        />
        <Text style={styles.date}>{started}</Text>
      </View>
      <Progress share={count > 0 ? done / count : 0} />
    </PressSurface>
  );
});

function Progress({ share }: { share: number }) {
  const styles = useThemedStyles(makeStyles);
  const percent = Math.round(share * 100);
  return (
    <View style={styles.track} aria-hidden>
      <View style={[styles.bar, { width: `${percent}%` }]} />
    </View>
  );
}

/** What most of them take, with letters of the usual size. */
export const CONTRACT_ROW_HEIGHT = 137;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[1], padding: spacing[4] },
  title: text.item(c),
  note: text.note(c),
  hint: { ...text.note(c), color: c.warning[700] },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[3],
  },
  amount: text.heading(c),
  date: text.caption(c),
  track: {
    height: 6,
    marginTop: spacing[2],
    overflow: 'hidden',
    borderRadius: radii.full,
    backgroundColor: c.neutral[200],
  },
  bar: { height: 6, borderRadius: radii.full, backgroundColor: c.success[500] },
});
