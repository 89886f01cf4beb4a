import { AccessibilityInfo } from 'react-native';
import { t } from '@/core/words';

/** A screen reader says it, wherever its place is. */
export const tell = (words: string): void => AccessibilityInfo.announceForAccessibility(words);

/** For who can't see that a sheet has closed or a row has changed: what they asked for is done. */
export const tellDone = (): void => tell(t('تم', 'Done'));
