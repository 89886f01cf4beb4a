import { AR_UNITS, arabicCount, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import type { Uploads } from './useChatUploads';

/** Asked before something goes out with its files: that one wasn't uploaded may stand out of sight. */
export async function mayLackFiles(...uploads: Pick<Uploads, 'items'>[]): Promise<boolean> {
  const items = uploads.flatMap((each) => each.items);
  const missing = items.filter(({ status }) => status === 'failed').length;
  if (missing === 0) return true;
  return isConfirmed({
    title: t('الإرسال من دون الملفات الناقصة؟', 'Send without the missing files?'),
    message: t(
      `لم يكتمل رفع ${missing === 1 ? 'ملف واحد' : arabicCount(missing, AR_UNITS.file)}، ولن يستلم الطرف الآخر إلا ما رُفع.`,
      `${missing === 1 ? "One file wasn't" : `${missing} files weren't`} uploaded. The other side gets only what was.`,
    ),
    no: t('رجوع', 'Go back'),
    yes: t('إرسال ما رُفع', 'Send anyway'),
  });
}
