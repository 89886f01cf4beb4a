import { create } from 'zustand';
import { onSessionEnd } from '@/core/personalMemory';
import { t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';

/**
 * What the server shows once: the key that an authenticator app takes, and the codes that replace
 * it. They outlive the screen, as a notification or a second tap on the tab closes that, until the
 * person leaves it by its own ways. They stand in memory alone.
 */
type TwoFactorSetup =
  | { phase: 'none' }
  | { phase: 'enrolling'; secret: string; uri: string }
  | { phase: 'recovery_codes'; codes: string[] }
  /** It is on, but the answer with the codes was lost. */
  | { phase: 'codes_lost' };

const NONE: TwoFactorSetup = { phase: 'none' };

export const useTwoFactorSetup = create<{ setup: TwoFactorSetup }>()(() => ({ setup: NONE }));

export const keepSetup = (setup: TwoFactorSetup) => useTwoFactorSetup.setState({ setup });
export const forgetSetup = () => keepSetup(NONE);
onSessionEnd(forgetSetup);

export const holdsRecoveryCodes = () =>
  useTwoFactorSetup.getState().setup.phase === 'recovery_codes';

/** Before anything that the codes don't outlive; false when their person is not done with them. */
export const mayLoseCodes = async () =>
  !holdsRecoveryCodes() ||
  isConfirmed({
    title: t('هل حفظت رموز الاسترداد؟', 'Saved your recovery codes?'),
    message: t(
      'لن نعرضها مرة أخرى. بدونها لا يمكنك الدخول إذا فقدت تطبيق المصادقة.',
      'We will not show them again. Without them you cannot sign in if you lose your authenticator app.',
    ),
    no: t('البقاء هنا', 'Stay here'),
    yes: t('نعم، خروج', 'Yes, leave'),
    danger: true,
  });
