import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { UNDER_REVIEW } from '../jobTexts';

/** What came of it: the project as it is now, and whether it was under review before. */
export type SentProject = { job: Job; wasUnderReview: boolean };

type SentTexts = { header: string; title: string; body: string };

/** Whether sending it has taken the project out of the sellers' sight. */
export const isNewlyHeld = ({ job, wasUnderReview }: SentProject): boolean =>
  job.status === 'pending_review' && !wasUnderReview;

export function sentProjectTexts(sent: SentProject, isEdited: boolean): SentTexts {
  if (isNewlyHeld(sent)) {
    return {
      header: t('قيد المراجعة', 'Under review'),
      title: t('حُفظ مشروعك وهو قيد المراجعة', 'Saved and under review'),
      body: t(
        'يراجع فريق نوفيل كل مشروع جديد قبل نشره، وعادةً خلال يوم عمل. سنُعلمك فور نشره ليبدأ البائعون بإرسال عروض أسعارهم.',
        "The Nuvel team reviews every new project before it goes live, usually within one business day. We'll tell you as soon as it's published so sellers can start sending proposals.",
      ),
    };
  }
  if (isEdited) {
    return {
      header: t('تم الحفظ', 'Saved'),
      title: t('تم حفظ التعديلات', 'Changes saved'),
      body:
        sent.job.status === 'pending_review'
          ? UNDER_REVIEW
          : t(
              'يرى البائعون الآن النسخة المعدّلة من مشروعك.',
              'Sellers now see the updated version of your project.',
            ),
    };
  }
  return {
    header: t('تم النشر', 'Posted'),
    title: t('تم نشر مشروعك!', 'Project posted!'),
    body: t(
      'يمكن للبائعين الآن تقديم عروض أسعار على مشروعك. سنُعلمك عند وصول عرض سعر جديد.',
      "Sellers can now submit proposals. We'll notify you when one arrives.",
    ),
  };
}
