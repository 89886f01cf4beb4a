import { I18nManager } from 'react-native';

/** Whether this run is laid out from right to left; a change shows at the next start. */
export const isRtl: boolean = I18nManager.getConstants().isRTL;

export function setNextDirection(rtl: boolean): void {
  I18nManager.allowRTL(rtl);
  I18nManager.forceRTL(rtl);
}
