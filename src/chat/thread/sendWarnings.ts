import { SITE_HOST } from '@/core/config';
import type { Message } from '@/core/records/messages';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { documentPickerAvailable } from '@/device/documents';

/** The message arrived, but the server took something out of it first. */
export function alertSendWarning({ chat_warning_code: code }: Message): void {
  if (!code) return;
  if (code === 'document_link') {
    alert({
      title: t('أُخفي رابط المستند', 'Document link hidden'),
      message: documentLinkMessage(),
    });
  } else {
    alert({
      title: t('حُذفت معلومات الاتصال', 'Contact details removed'),
      message: chatWarningMessage(),
    });
  }
}

function documentLinkMessage(): string {
  if (documentPickerAvailable()) {
    return t(
      'أرفق الملف نفسه من زر المرفقات 📎 ليبقى مع المحادثة. لم يُسجَّل شيء على حسابك.',
      'Attach the file itself with the 📎 button so it stays with the conversation. Nothing was recorded against your account.',
    );
  }
  return t(
    'أرفق الصور من زر المرفقات؛ لإرسال مستند استخدم موقع نوفيل. لم يُسجَّل شيء على حسابك.',
    `Attach photos with the attachment button; to send a document use ${SITE_HOST}. Nothing was recorded against your account.`,
  );
}

export function chatWarningMessage(): string {
  return t(
    'حُذفت معلومات الاتصال من رسالتك قبل تسليمها. هذا تحذير أول، وتُحتسب التحذيرات لمدة ٩٠ يوماً: التحذير الثاني يمنع إرسال الرسالة، والثالث يعلّق محادثاتك لمدة ٢٤ ساعة.',
    'Contact details were removed from your message before it was delivered. This is a first warning. Warnings count for 90 days: a second one blocks the message, and a third suspends your chat for 24 hours.',
  );
}
