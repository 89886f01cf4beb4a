import type { Job } from '@/core/records/projects';
import { AR_UNITS, arabicCount, formatCount, isAr, META_SEP, t } from '@/core/words';

const PAID_HIRE = ['توظيف مدفوع', 'توظيفان مدفوعان', 'توظيفات مدفوعة'] as const;

/** What a buyer has done here before: "3 projects · 1 paid hire". */
export function buyerRecordLine({
  projects_posted: projects,
  paid_hires: hires,
}: NonNullable<Job['client_record']>): string {
  const english = (count: number, noun: string) =>
    `${formatCount(count)} ${noun}${count === 1 ? '' : 's'}`;
  const parts = isAr
    ? [
        projects === 0 ? 'لا مشاريع' : arabicCount(projects, AR_UNITS.project),
        hires === 0 ? 'لا توظيف مدفوع بعد' : arabicCount(hires, PAID_HIRE),
      ]
    : [english(projects, 'project'), english(hires, 'paid hire')];
  return parts.join(META_SEP);
}

/** "Member since 2024"; after a rating it goes on in small letters. Null for what is no time. */
export function memberSince(joined: string | undefined, afterRating: boolean): string | null {
  const date = new Date(joined ?? '');
  if (Number.isNaN(date.getTime())) return null;
  const year = formatCount(date.getFullYear()).replace(/[,٬]/, '');
  return t(`عضو منذ ${year}`, `${afterRating ? 'member' : 'Member'} since ${year}`);
}
