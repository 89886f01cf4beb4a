import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Chip } from '@/ui/Chip';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import {
  awaitingPaymentLabel,
  hasHired,
  isAwaitingFirstPayment,
  useIsPaying,
} from '../awaitingPayment';
import { ContractsButton } from '../ContractsButton';
import { pausedNote, SORT_CHOICES } from './receivedTexts';
import { StillHiringPrompt } from './StillHiringPrompt';
import type { JobProposals } from './useJobProposals';

type ProposalsHeadProps = { jobId: string; proposals: JobProposals };

/** What the project asks of its buyer, and the order of the proposals below. */
export function ProposalsHead({ jobId, proposals }: ProposalsHeadProps) {
  const styles = useThemedStyles(makeStyles);
  const { rows, job, sortKey, setSortKey } = proposals;
  const isPaying = useIsPaying(job);
  const note = isAwaitingFirstPayment(job) ? awaitingPaymentLabel(isPaying) : pausedNote(job);
  // Also before the first payment, and once the contract was called off and the money came back.
  const hasContract = hasHired(job) || rows.some(({ status }) => status === 'accepted');
  return (
    <View>
      <StillHiringPrompt jobId={jobId} proposalCount={rows.length} />
      {note && (
        <View style={styles.note}>
          <Text style={styles.noteWords}>{note}</Text>
        </View>
      )}
      {hasContract && (
        <View style={styles.contracts}>
          <ContractsButton />
        </View>
      )}
      <View
        role="tablist"
        aria-label={t('ترتيب العروض', 'Sort proposals')}
        collapsable={false}
        style={styles.chips}
      >
        {SORT_CHOICES.map(({ key, label }) => (
          <Chip key={key} label={label} active={key === sortKey} onPress={() => setSortKey(key)} />
        ))}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  note: {
    marginBottom: spacing[3],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
  noteWords: { ...text.note(c), color: c.warning[700] },
  contracts: { marginBottom: spacing[3] },
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacing[2],
    marginBottom: spacing[2],
  },
});
