import { t } from '@/core/words';
import { type AlertButton, setDefaultAlertButtons } from '@/device/alerts';

export function defaultAlertButtons(): AlertButton[] {
  return [{ text: t('حسناً', 'OK') }];
}

/** Every alert that names no buttons gets the bilingual "OK". */
export function installAlertDefaults(): void {
  setDefaultAlertButtons(defaultAlertButtons);
}
