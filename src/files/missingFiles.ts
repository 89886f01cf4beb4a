import { AR_UNITS, arabicCount, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import type { Uploads } from './useChatUploads';

/**
 * Before something goes out with its files. That one was not uploaded may stand out of sight, and "try
 * again" right above the button that sends.
 */
export async function mayLackFiles(...uploads: Pick<Uploads, 'items'>[]): Promise<boolean> {
  const items = uploads.flatMap((each) => each.items);
  const missing = items.filter(({ status }) => status === 'failed').length;
  if (missing === 0) return true;
  return isConfirmed({
    title: t('الإرسال من دون كل الملفات؟', 'Send without all files?'),
    message: t(
      `لم يكتمل رفع ${missing === 1 ? 'ملف واحد' : arabicCount(missing, AR_UNITS.file)}، ولن يستلم الطرف الآخر إلا ما رُفع.`,
      `${missing === 1 ? "One file wasn't" : `${missing} files weren't`} uploaded. The other side gets only what was.`,
    ),
    no: t('رجوع', 'Go back'),
    yes: t('إرسال ما رُفع', 'Send anyway'),
  });
}
