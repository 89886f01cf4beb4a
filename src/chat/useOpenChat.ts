import { getApiError } from '@/core/api/errors';
import { watchForMovingOn } from '@/core/movingOn';
import { useOpenScreen } from '@/core/openScreen';
import { clearReadingPosition } from '@/core/readingPositions';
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
      if (!conversationId) return onNone();
      // Who comes to write goes on at its end, also where they had read back.
      clearReadingPosition(conversationId);
      openScreen({ kind: 'thread', conversationId });
    } catch (failure) {
      if (hasMovedOn()) return;
      alert({
        title: t('تعذّر فتح المحادثة', "Couldn't open the chat"),
        message: getApiError(failure),
      });
    }
  };
}
