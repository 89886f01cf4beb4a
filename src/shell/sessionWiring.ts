import { clearChatDrafts } from '@/chat/chatStorage';
import { forgetUnsentWork } from '@/core/personalMemory';
import { clearReadingPositions } from '@/core/readingPositions';
import { setSessionNeighbours } from '@/core/session/neighbours';
import { useFavoritesStore } from '@/discover/favorites/favoritesStore';
import { clearSavedContent } from '@/home/savedRails';
import {
  hasSeenNotificationPriming,
  markNotificationPrimingDeclined,
  markNotificationPrimingSeen,
} from '@/notifications/primingMemory';
import {
  getPushPermissionState,
  registerForPush,
  unregisterFromPush,
} from '@/notifications/pushRegistration';
import { googleSignInAvailable } from '@/signin/googleSignIn';
import { syncLocaleToServer } from '@/ui/language/accountLocale';
import { seedBadgesFromDevice, useUnreadStore } from './state/unreadBadges';

/** Hands the session what it needs of the rooms above it. */
export function wireSession(): void {
  setSessionNeighbours({
    syncLocaleToServer,
    seedBadgesFromDevice,
    resetUnread: () => useUnreadStore.getState().reset(),
    clearSavedContent,
    clearFavorites: () => useFavoritesStore.getState().clear(),
    clearChatDrafts() {
      clearChatDrafts();
      void forgetUnsentWork();
    },
    clearThreadSnapshots: clearReadingPositions,
    clearAttachmentLinks: () => {},
    hasSeenNotificationPriming,
    markNotificationPrimingSeen,
    markNotificationPrimingDeclined,
    getPushPermissionState,
    registerForPush,
    unregisterFromPush,
    googleSignInAvailable,
  });
}
