import type { ExperienceLevel, ProjectDuration } from '@/core/records/projects';
import { t } from '@/core/words';

/** The shortest first. */
export const JOB_DURATIONS = [
  'less_than_1_week',
  '1_to_4_weeks',
  '1_to_3_months',
  '3_to_6_months',
  'more_than_6_months',
] as const satisfies readonly ProjectDuration[];

export const JOB_EXPERIENCE_LEVELS = [
  'entry',
  'intermediate',
  'expert',
] as const satisfies readonly ExperienceLevel[];

const DURATION_LABELS: Record<string, string> = {
  less_than_1_week: t('أقل من أسبوع', 'Less than 1 week'),
  '1_to_4_weeks': t('١–٤ أسابيع', '1–4 weeks'),
  '1_to_3_months': t('١–٣ أشهر', '1–3 months'),
  '3_to_6_months': t('٣–٦ أشهر', '3–6 months'),
  more_than_6_months: t('أكثر من ٦ أشهر', 'More than 6 months'),
};

const EXPERIENCE_LABELS: Record<string, string> = {
  entry: t('مبتدئ', 'Entry'),
  intermediate: t('متوسط', 'Intermediate'),
  expert: t('خبير', 'Expert'),
};

const labelIn = (labels: Record<string, string>, value: string | null | undefined) =>
  value && Object.hasOwn(labels, value) ? (labels[value] ?? null) : null;

/** Null for none, and for what this version doesn't know. */
export const durationLabel = (duration: string | null | undefined) =>
  labelIn(DURATION_LABELS, duration);
export const experienceLabel = (level: string | null | undefined) =>
  labelIn(EXPERIENCE_LABELS, level);
