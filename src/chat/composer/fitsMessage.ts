import { formatCount, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { COMPOSER_MAX_CHARS } from './composerRules';

/** For a saved text that is put into a composer: cut, it would be sent so. Tells when it is too long. */
export function fitsMessage(text: string): boolean {
  if (text.length <= COMPOSER_MAX_CHARS) return true;
  const most = formatCount(COMPOSER_MAX_CHARS);
  alert({
    title: t('الرسالة لا تتّسع لهذا النص', "The text doesn't fit"),
    message: t(
      `أقصى طول للرسالة ${most} حرف. اختصر ما كتبته أو أرسله أولاً، ثم أدرج النص.`,
      `A message takes up to ${most} characters. Shorten or send what you have written, then insert the text.`,
    ),
  });
  return false;
}
