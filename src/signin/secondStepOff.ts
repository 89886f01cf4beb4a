import { openOn } from '@/core/openScreen';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';

/** Shown over the signed-in screens. */
const tellItIsOff = async (message: string) => {
  const isWanted = await isConfirmed({
    title: t('التحقق بخطوتين متوقف الآن', 'Two-step verification is now off'),
    message,
    no: t('لاحقاً', 'Later'),
    yes: t('تفعيله الآن', 'Turn it on'),
  });
  if (isWanted) openOn('profile', { kind: 'two_factor_enroll' });
};

/** A recovery code turned the protection off. */
export const promptReEnroll = () =>
  tellItIsOff(
    t(
      'استخدمت رمز استرداد، لذلك أوقفنا التحقق بخطوتين على حسابك. فعّله من جديد لحماية حسابك.',
      'You used a recovery code, so two-step verification is now off for your account. Turn it back on to keep your account protected.',
    ),
  );

/** It went off unseen: by a recovery code whose answer was lost, or on another device. */
export const tellSecondStepGone = () =>
  tellItIsOff(
    t(
      'كان مفعّلاً على حسابك، ثم أُوقف برمز استرداد أو من جهاز آخر. فعّله من جديد لحماية حسابك.',
      'It was on for your account, and a recovery code or another device has turned it off. Turn it back on to keep your account protected.',
    ),
  );
