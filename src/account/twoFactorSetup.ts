import { create } from 'zustand';
import { onOwnerGone, onSessionEnd } from '@/core/personalMemory';
import { t } from '@/core/words';
import { deviceValue } from '@/device/deviceValue';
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
  /** It is on, but the codes never came, or were gone before they were saved. */
  | { phase: 'codes_lost' };

const NONE: TwoFactorSetup = { phase: 'none' };

export const useTwoFactorSetup = create<{ setup: TwoFactorSetup }>()(() => ({ setup: NONE }));

/** That there are codes, and their person has not said yet that they are saved. */
const unsaved = deviceValue('nuvel:codes-unsaved', (stored) => stored === 'true', onOwnerGone);

export function keepSetup(setup: TwoFactorSetup): void {
  useTwoFactorSetup.setState({ setup });
  const hasCodes = setup.phase === 'recovery_codes' || setup.phase === 'codes_lost';
  void (hasCodes ? unsaved.write(true) : unsaved.forget());
}
export const forgetSetup = () => keepSetup(NONE);
onSessionEnd(() => useTwoFactorSetup.setState({ setup: NONE }));

/** The app, or the session, may have ended while its person was about to keep the codes. */
export async function recallLostCodes(): Promise<void> {
  const isNone = () => useTwoFactorSetup.getState().setup.phase === 'none';
  if (isNone() && (await unsaved.read()) && isNone()) {
    useTwoFactorSetup.setState({ setup: { phase: 'codes_lost' } });
  }
}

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
