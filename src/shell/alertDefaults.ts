import { onSessionEnd } from '@/core/personalMemory';
import { t } from '@/core/words';
import { type AlertButton, refuseQuestions, setDefaultAlertButtons } from '@/device/alerts';

export function defaultAlertButtons(): AlertButton[] {
  return [{ text: t('حسناً', 'OK') }];
}

/** Every alert that names no buttons gets the bilingual "OK"; a question ends with its session. */
export function installAlertDefaults(): void {
  setDefaultAlertButtons(defaultAlertButtons);
  onSessionEnd(refuseQuestions);
}
