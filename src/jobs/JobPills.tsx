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
export function JobPills({ job, children }: JobPillsProps) {
  const level = experienceLabel(job.experience_level);
  return (
    <View style={row}>
      <Pill label={jobCategoryLabel(job.category, isAr)} />
      {level && <Pill label={t(`المستوى: ${level}`, `Level: ${level}`)} />}
      {children}
    </View>
  );
}

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] } as const;
