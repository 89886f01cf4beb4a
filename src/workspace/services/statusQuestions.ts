import type { Service } from '@/core/records/services';
import { t } from '@/core/words';
import { isConfirmed, type Question } from '@/ui/isConfirmed';

export type AskedStep = 'pause' | 'resume' | 'archive' | 'delete';

function questionFor(step: AskedStep, { status }: Service): Question {
  switch (step) {
    case 'pause':
      return {
        title: t('إيقاف مؤقّت لهذه الخدمة؟', 'Pause this service?'),
        message: t(
          'لن تظهر في الكتالوج العام حتى تستأنفها. الطلبات النشطة لن تتأثّر.',
          'It will be hidden from the public catalog until you resume. Active orders are unaffected.',
        ),
        yes: t('إيقاف مؤقّت', 'Pause'),
        danger: true,
      };
    case 'resume':
      return {
        title: t('استئناف هذه الخدمة؟', 'Resume this service?'),
        message: t(
          'ستظهر في الكتالوج العام مرّة أخرى مباشرةً.',
          'It will appear in the public catalog again immediately.',
        ),
        yes: t('استئناف', 'Resume'),
      };
    case 'archive':
      return {
        title: t('أرشفة هذه الخدمة؟', 'Archive this service?'),
        message:
          status === 'rejected'
            ? t(
                'ستختفي من قائمتك، وتبقى طلباتها وتقييماتها محفوظة. لأنها مرفوضة لا يمكن استعادتها لاحقاً.',
                "It leaves your list, and its orders and reviews are kept. Because it was rejected, it can't be restored later.",
              )
            : t(
                'ستختفي من المشترين ولن تُحسب ضمن حد خدماتك. تبقى طلباتها وتقييماتها محفوظة، ويمكنك استعادتها لاحقاً كمسودة.',
                "It leaves buyers' view and stops counting toward your service limit. Its orders and reviews are kept, and you can restore it later as a draft.",
              ),
        yes: t('أرشفة', 'Archive'),
      };
    case 'delete':
      return {
        title: t('حذف هذه الخدمة؟', 'Delete this service?'),
        message: t(
          'سيُحذف العنوان والوصف والصور والباقات نهائياً.',
          'Its title, description, images and packages are deleted for good.',
        ),
        yes: t('حذف', 'Delete'),
        danger: true,
      };
  }
}

/** Goes on only when the seller says yes. */
export async function askBefore(step: AskedStep, service: Service, goOn: () => void) {
  if (await isConfirmed(questionFor(step, service))) goOn();
}
