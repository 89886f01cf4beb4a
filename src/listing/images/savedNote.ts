import { t } from '@/core/words';

/** What was just saved about the pictures. */
export type SavedNote = 'image' | 'order';

/** That it is saved, and what comes next: with its button below, or further down the page. */
export function savedNoteText(kind: SavedNote, nextStep?: string, hasNextStep = false): string {
  const saved =
    kind === 'image'
      ? t('الصورة محفوظة.', 'Image saved.')
      : t('تم حفظ ترتيب الصور.', 'Image order saved.');
  if (!nextStep) return saved;
  const next = hasNextStep
    ? t('أرسلها للمراجعة الآن ليراها المشترون:', 'Send it for review now so buyers see it:')
    : t(`عند الانتهاء اضغط «${nextStep}» في الأسفل.`, `When you're done, tap “${nextStep}” below.`);
  return `${saved} ${next}`;
}
