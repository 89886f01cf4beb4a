import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { isAr, t } from '@/core/words';
import { jobCategoryLabel } from '@/ui/jobLabels';
import { Pill } from '@/ui/Pill';
import { spacing } from '@/ui/tokens';
import { experienceLabel } from './jobChoices';

type JobPillsProps = {
  job: Pick<Job, 'category' | 'experience_level'>;
  /** Further pills. */
  children?: ReactNode;
};

/** What kind of project it is, in a word each. */
export function jobPillLabels({ category, experience_level }: JobPillsProps['job']): string[] {
  const level = experienceLabel(experience_level);
  const kind = jobCategoryLabel(category, isAr);
  return level ? [kind, t(`المستوى: ${level}`, `Level: ${level}`)] : [kind];
}

export function JobPills({ job, children }: JobPillsProps) {
  return (
    <View style={row}>
      {jobPillLabels(job).map((label) => (
        <Pill key={label} label={label} />
      ))}
      {children}
    </View>
  );
}

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] } as const;
