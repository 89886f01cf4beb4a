import { AR_UNITS, arabicCount, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import type { UploadView } from './uploadQueue';

export const failedUploads = (items: readonly UploadView[]) =>
  items.filter(({ status }) => status === 'failed').length;

/**
 * Before something goes out to which nothing can be added later. That a file was not uploaded may
 * stand out of sight, and "try again" right above the button that sends.
 */
export const mayLackFiles = async (missing: number): Promise<boolean> =>
  missing === 0 ||
  isConfirmed({
    title: t('الإرسال من دون كل الملفات؟', 'Send without all files?'),
    message: t(
      `لم يكتمل رفع ${missing === 1 ? 'ملف واحد' : arabicCount(missing, AR_UNITS.file)}، ولن يستلم الطرف الآخر إلا ما رُفع.`,
      `${missing === 1 ? "One file wasn't" : `${missing} files weren't`} uploaded. The other side gets only what was.`,
    ),
    no: t('رجوع', 'Go back'),
    yes: t('إرسال ما رُفع', 'Send anyway'),
  });
