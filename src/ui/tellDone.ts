import { AccessibilityInfo } from 'react-native';
import { t } from '@/core/words';

/** For who can't see that a sheet has closed or a row has changed: what they asked for is done. */
export function tellDone(words = t('تم', 'Done')): void {
  AccessibilityInfo.announceForAccessibility(words);
}
