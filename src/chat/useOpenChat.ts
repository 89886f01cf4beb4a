import { getApiError } from '@/core/api/errors';
import { watchForMovingOn } from '@/core/movingOn';
import { useOpenScreen } from '@/core/openScreen';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';

export type FindChat = () => Promise<string | null>;

/**
 * Opens the conversation about a piece of work, whose id has to be found first; `onNone` runs where
 * there is none yet. Who has gone elsewhere meanwhile is left there.
 */
export function useOpenChat(): (find: FindChat, onNone: () => void) => Promise<void> {
  const openScreen = useOpenScreen();
  return async (find, onNone) => {
    const hasMovedOn = watchForMovingOn();
    try {
      const conversationId = await find();
      if (hasMovedOn()) return;
      if (conversationId) openScreen({ kind: 'thread', conversationId });
      else onNone();
    } catch (failure) {
      if (hasMovedOn()) return;
      alert({
        title: t('تعذّر فتح المحادثة', "Couldn't open the chat"),
        message: getApiError(failure),
      });
    }
  };
}
