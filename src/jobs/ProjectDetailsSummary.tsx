import { Text, View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { bidiIsolate, contentAlign, isAr, t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { deliverableLine, deliveryDaysLabel, projectDetailsFromJob } from './projectDetails';

/** What the buyer of a project will receive, when, and what for; nothing where they said none. */
export function ProjectDetailsSummary({ job }: { job: Job }) {
  const styles = useThemedStyles(makeStyles);
  const rows = [
    {
      label: t('المطلوب استلامه', 'To receive'),
      value: deliverableLine(job.deliverable_quantity, job.deliverable_unit),
    },
    { label: t('موعد التسليم', 'Delivery'), value: deliveryTime(job) },
    { label: t('الغرض', 'For'), value: job.purpose?.trim() },
  ].filter((row) => row.value);
  if (rows.length === 0) return null;
  return (
    <View style={styles.block}>
      <Text style={styles.title} role="heading" aria-level={3}>
        {t('ما يريده المشتري', 'What the buyer wants')}
      </Text>
      {rows.map(({ label, value }) => (
        <View key={label}>
          <Text style={styles.label}>{label}</Text>
          <Text style={[styles.value, { textAlign: contentAlign(value) }]}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

function deliveryTime(job: Job): string | null {
  if (job.delivery_days && job.delivery_days > 0) return deliveryDaysLabel(job.delivery_days, isAr);
  const { deadline } = projectDetailsFromJob(job);
  return deadline ? t(`قبل ${bidiIsolate(deadline)}`, `By ${deadline}`) : null;
}

const makeStyles = (c: Palette) => ({
  block: {
    gap: spacing[2],
    marginTop: spacing[3],
    paddingTop: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  title: text.label(c),
  label: text.caption(c),
  value: text.body(c),
});
