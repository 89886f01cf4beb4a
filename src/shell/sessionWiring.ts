// These keep a person's things on the device, or have closing words for them. They are loaded here,
// so that they hear of a session's end also in a run in which nobody has opened their screens.
import '@/account/deletionFarewell';
import '@/account/twoFactorSetup';
import '@/chat/composer/chatDrafts';
import '@/chat/thread/unsentSends';
import '@/checkout/begunPayments';
import '@/files/interruptedUploads';
import '@/home/activeOrders';
import '@/home/savedRails';
import '@/listing/createServiceDraft';
import '@/support/ticket/replyTries';
// They bring back what was typed before the app restarted in another language, or ended. Each by its
// own name: a module that another one imports is only loaded once that uses it.
import './state/keptForms';
import './state/storedForms';
import { onOwnerGone } from '@/core/personalMemory';
import { setSessionNeighbours } from '@/core/session/neighbours';
import { clearLeftovers } from '@/device/leftovers';
import { unregisterFromPush } from '@/notifications/pushRegistration';
import { notePrimingAnswer, startPush } from '@/notifications/pushStart';
import { tellSecondStepGone } from '@/signin/secondStepOff';
import { syncLocaleToServer } from '@/ui/language/accountLocale';
import { seedBadgesFromDevice } from './state/unreadBadges';

/** Hands the session what it sets going in the rooms above it. */
export function wireSession(): void {
  onOwnerGone(clearLeftovers);
  setSessionNeighbours({
    syncLocaleToServer,
    seedBadgesFromDevice,
    startPush,
    stopPush: unregisterFromPush,
    notePrimingAnswer,
    tellSecondStepGone,
  });
}
