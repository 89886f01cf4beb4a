import { Text, View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { useNow } from '@/core/useNow';
import { AR_UNITS, contentAlign, counted, t } from '@/core/words';
import { type Facts, FactsRow } from '@/ui/FactsRow';
import { formatJobBudget } from '@/ui/jobLabels';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import { wholeAmounts } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useIsPaying } from '../awaitingPayment';
import { JobPills } from '../JobPills';
import { durationLabel } from '../jobChoices';
import { proposalsCounted, proposalsShown } from '../jobTexts';
import { standingPill } from './jobPageRules';

/** What is wanted, for how much, and how it stands. */
export function JobHead({ job }: { job: Job }) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const duration = durationLabel(job.duration);
  const standing = standingPill(job, useIsPaying(job));
  return (
    <View style={styles.head}>
      <ScreenTitle style={[styles.title, { textAlign: contentAlign(job.title) }]} selectable>
        {job.title}
      </ScreenTitle>
      <Text style={styles.budget}>{wholeAmounts(formatJobBudget(job))}</Text>
      <JobPills job={job}>
        {duration && <Pill label={duration} />}
        {standing && <Pill {...standing} />}
      </JobPills>
      <FactsRow facts={metaFacts(job, now)} style={styles.meta} />
    </View>
  );
}

function metaFacts(job: Job, now: number): Facts {
  const posted = formatRelativeDate(job.published_at ?? job.created_at, now);
  const tellsProposals = job.status === 'open' || job.proposals_received !== undefined;
  return [
    t(`نُشر ${posted}`, `Posted ${posted}`),
    tellsProposals && proposalsCounted(proposalsShown(job)),
    counted(job.view_count, AR_UNITS.view, 'view'),
  ];
}

const makeStyles = (c: Palette) => ({
  head: { gap: spacing[2] },
  title: text.title(c),
  budget: { ...text.title(c), color: c.brand[700] },
  meta: text.note(c),
});
