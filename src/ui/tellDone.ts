import { AccessibilityInfo } from 'react-native';
import { getApiError } from '@/core/api/errors';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

/** A screen reader says it, wherever its place is. */
export const tell = (words: string): void => AccessibilityInfo.announceForAccessibility(words);

/** For who can't see that a sheet has closed or a row has changed: what they asked for is done. */
export const tellDone = (): void => tell(t('تم', 'Done'));

/** Does it, and says that it is done; else `failed` heads the reason in a dialog. */
export async function doAndTell(failed: string, work: () => Promise<unknown>): Promise<void> {
  try {
    await work();
    tellDone();
  } catch (failure) {
    alert({ title: failed, message: getApiError(failure) });
  }
}
